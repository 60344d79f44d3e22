/*
 * Drives the notification service with game events, clock jumps, life counts and language changes,
 * and checks what it has scheduled on the staged device. The fixture adds a notification of its
 * own to the text assets before it builds the service, so that one case is known in full: it
 * reacts to ComeBackEvent and needs the player's permission. Most checks compare the device's
 * whole list of titles, so an extra notification fails them as well as a missing one. The
 * permission tests also depend on the screen state, because the question is a popup that needs a
 * state to open on.
 */
#include "economy/Events.h"
#include "foundation/base/Events.h"
#include "foundation/base/Provided.h"
#include "kit/Type.h"
#include "shell/framework/GameState.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/support/shell/ScreenStage.h"
#include "ui/notifications/NotificationService.h"
#include "ui/popups/Popup_ConfirmBox.h"

namespace {

struct ComeBackEvent : GameEvent {};
struct ComeBackNotification : Notification {
    bool CheckEvent(const GameEvent& event) const override { return bool(As<ComeBackEvent>(event)); }
    TimeSpan GetScheduleTime() const override { return std::chrono::hours(2); }
};
// Ties the type to the "$type" in the JSON below, so both spellings must match.
const Named<ComeBackNotification, Notification> named("ComeBackNotification");

struct NotificationServiceTest : testing::Test {
    NotificationServiceTest() {
        stage.assets.texts["notifications/test"] =
            R"({"$type": "ComeBackNotification", "id": 9, "needToVerification": true, "localizedTitle": "Come back"})";
        service.emplace();
    }
    // Looks the fixture's notification up by its id. The result is dereferenced without a check,
    // so id 9 must have been loaded.
    const Notification& Own() {
        return **std::ranges::find((*service)->Notifications(), 9, [](const auto& one) { return one->id; });
    }
    std::vector<std::string> Titles() {
        std::vector<std::string> titles;
        for (const auto& [number, notification] : stage.device.notifications) titles.push_back(notification.title);
        return titles;
    }

    // The service is declared last, so it is destroyed first, while the stage, chain and player
    // still exist. It is optional because the asset must be added before it is built, and because
    // a test rebuilds it.
    ScreenStage stage;
    Provided<MainMenuTaskChainService> chain;
    TestPlayer player;
    std::optional<Provided<NotificationService>> service;
};

// A second GameOpenEvent leaves one notification with the full delay, so the new one has taken the
// place of the old.
TEST_F(NotificationServiceTest, NewNotificationReplacesTheOldOne) {
    stage.events.Propagate(GameOpenEvent());
    stage.events.Propagate(GameOpenEvent());
    ASSERT_EQ(stage.device.notifications.size(), 1u);
    EXPECT_EQ(stage.device.notifications.begin()->second.delay, std::chrono::hours(72));
    // The due time is fixed and the delay is what is left of it: 72 hours less the 10 that pass
    // here gives 62.
    stage.clock.Pass(std::chrono::hours(10));
    (*service)->ReScheduleWaitingNotifications();
    EXPECT_EQ(stage.device.notifications.begin()->second.delay, std::chrono::hours(62))
        << "rescheduled notification keeps its time";

    // Four lives add no notification, while three add the one about full lives next to the first.
    player->profiler.SetLifeCount(4);
    EXPECT_EQ(stage.device.notifications.size(), 1u);
    player->profiler.SetLifeCount(3);
    EXPECT_EQ(Titles(), (std::vector<std::string>{"The town misses you", "Your lives are full"}));
}

TEST_F(NotificationServiceTest, DisabledNotificationStaysOffAfterALanguageChange) {
    stage.events.Propagate(GameOpenEvent());
    player->profiler.SetLifeCount(1);
    // Id 1 is the notification that GameOpenEvent schedules, as the title left over below is the
    // one about lives.
    for (const auto& notification : (*service)->Notifications())
        if (notification->id == 1) (*service)->SetActive(*notification, false);
    stage.localization.SetCurrentLanguageCode("fa");
    (*service)->ReScheduleWaitingNotifications();
    EXPECT_EQ(Titles(), (std::vector<std::string>{"جان‌هایت پر شد"}));
    // Two days later, neither the reschedule nor another GameOpenEvent may add an entry, so the
    // count stays at one.
    stage.clock.Pass(std::chrono::days(2));
    (*service)->ReScheduleWaitingNotifications();
    stage.events.Propagate(GameOpenEvent());
    EXPECT_EQ(stage.device.notifications.size(), 1u) << "past notification is not scheduled again";
}

// Follows the question through its outcomes: repeated events share one popup, closing it
// unanswered lets the next event ask again, and confirming schedules the notification. Once
// switched off, the notification leaves the device and its event neither asks nor schedules.
TEST_F(NotificationServiceTest, AsksForPermissionUntilThePlayerAnswers) {
    stage.manager->GoToStateByResourcesPath<GameState>("Moldes/UI/Popup_Generic");
    const auto isAsked = [&] { return bool(stage.manager->GetPopup<Popup_ConfirmBox>()); };
    stage.events.Propagate(ComeBackEvent());
    stage.events.Propagate(ComeBackEvent());
    EXPECT_EQ(stage.manager->GetAllPopup<Popup_ConfirmBox>().size(), 1u);

    stage.manager->ClosePopup(true);  // closed with all others, without an answer
    stage.Step();
    stage.events.Propagate(ComeBackEvent());
    ASSERT_TRUE(isAsked());
    stage.Tap("confirmButton");
    EXPECT_EQ(Titles(), (std::vector<std::string>{"Come back"}));
    // Gives the answered popup time to go, since isAsked() must be false further down.
    stage.Run(0.5f);

    (*service)->SetActive(Own(), false);
    EXPECT_TRUE(Titles().empty());
    stage.events.Propagate(ComeBackEvent());
    EXPECT_FALSE(isAsked());
    EXPECT_TRUE(Titles().empty());
}

// With no state on the screen the question cannot open at once, so it is kept until the main menu
// chain executes.
TEST_F(NotificationServiceTest, QuestionForPermissionWaitsForTheMainMenu) {
    stage.events.Propagate(ComeBackEvent());
    EXPECT_FALSE(stage.manager->CurrentPopup());
    chain->Execute({}, {});
    EXPECT_TRUE(stage.manager->GetPopup<Popup_ConfirmBox>());
    stage.manager->ClosePopup(true);

    // Starts again with a fresh service on the same stage, which still has no state. The first
    // event therefore leaves a question waiting and the second opens one at once. Declining must
    // settle both, or the chain would bring the waiting one back.
    service.emplace();
    stage.events.Propagate(ComeBackEvent());
    stage.manager->GoToStateByResourcesPath<GameState>("Moldes/UI/Popup_Generic");
    stage.events.Propagate(ComeBackEvent());
    stage.Tap("cancelButton");
    stage.Run(0.5f);
    chain->Execute({}, {});
    EXPECT_FALSE(stage.manager->GetPopup<Popup_ConfirmBox>()) << "question does not return after the player declined";
}

}  // namespace
