/*
 * Connects invitations to the main menu: it registers the button and three menu tasks, which
 * restore map prizes, show the button's tutorial and remind the player. Opening runs from
 * OpenReferralCenter() through an optional question for the name to Fetch(), which refreshes the
 * server's data, and on success to Open(). The reminder popup joins the same path through its
 * callback. Progress of the reminders and of the first visits is kept in persistent values, so it
 * outlasts a restart. The button controller refreshes on its own to set its badge.
 */
#include "social/view/referral/ReferralMenu.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/ReferralEvents.h"
#include "economy/GameProfiler.h"
#include "economy/Rewards.h"
#include "foundation/base/DeviceClock.h"
#include "kit/ValueType.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "runtime/templates/Template.h"
#include "server/client/URLRepositoryService.h"
#include "server/profile/UserProfileNameManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "social/view/referral/Popup_EnterReferralCode.h"
#include "social/view/referral/Popup_ReferralCenter.h"
#include "social/view/referral/Popup_ReferralCenterReminder.h"
#include "social/view/referral/SocialSharing.h"
#include "ui/menu/MainMenuButtonBoard.h"
#include "ui/menu/MainMenuTasksPriorities.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/tutorial/TutorialManager.h"

const Named<SettingsConfigurer<ReferralReminderSettings>, AuthoredConfiguration> namedReferralReminderSettings(
    "ReferralCenterReminderTaskConfigurer");
const Named<ReferralCenterMainMenuController, Base> namedReferralCenterMainMenuController(
    "ReferralCenterMainMenuController");

namespace {

// What each tutorial explains, by its number.
constexpr int ButtonTutorial = 74, OwnCodeTutorial = 75, PrizesTutorial = 76, ShareTutorial = 77,
              EnterCodeTutorial = 78;

const PersistentBool wasOpened("ReferralCenterOpenedKey");
// Set before the question is asked, so the player is asked at most once, whatever the answer.
const PersistentBool wasNameAsked("UsernameAskedBeforeKey");
// Remind() writes this and the two values below, and IsReminderDue() reads them.
const PersistentInt remindingCount("ReferralCenterRemindingCount");
const PersistentLong lastRemindingTime("LastReferralCenterRemindingTime");  // as DateTime::FileTime()
const PersistentBool isFirstReminder("ReferralCenterReminderFirstTime");

// An empty address means that there is no server. Then the button is not created and
// CanEnterCode() is false.
bool HasServer() { return !ServiceLocator::Find<URLRepositoryService>().CurrentUrls().JWTServer.empty(); }

}  // namespace

void ReferralReminderSettings::Describe(Fields& field) {
    field("firstTimeRemindingDay", firstTimeRemindingDay);
    field("otherTimeRemindingDay", otherTimeRemindingDay);
    field("maxRemindingCount", maxRemindingCount);
}

// Each task pairs a condition with the action for its turn. The map task stays due until
// RestoreMapItems() sets its flag. The tutorial task needs the button to exist, the feature to be
// unlocked and the tutorial not to have been shown.
ReferralMenu::ReferralMenu()
    : mapItems(MainMenuTasksPriorities::ReferralMapStateItemRestoreTask,
               {*this, [this] { return !areMapItemsRestored && Referrals().IsInitialized(); }},
               {*this, &ReferralMenu::RestoreMapItems}, "Referral_Map_Items"),
      tutorial(MainMenuTasksPriorities::ReferralTutorialTask,
               {*this,
                [this] { return button && Referrals().IsUnlocked() && !Tutorials().IsTutorialShowed(ButtonTutorial); }},
               {*this,
                [](MenuTurn turn) {
                    // The turn is copied into the callback and ended there, not by this action
                    // directly.
                    Tutorials().CheckThenShowTutorial(ButtonTutorial, MenuReturnDuration, {},
                                                      {Referrals(), [turn] { turn.End(); }});
                }},
               "ReferralTutorialTask"),
      reminder(MainMenuTasksPriorities::ReferralCenterReminderTask, {*this, &ReferralMenu::IsReminderDue},
               {*this, &ReferralMenu::Remind}, "ReferralCenterReminderTask") {
    ServiceLocator::Find<MainMenuButtonBoard>().RegisterButton(
        "ReferralCenter", MainMenuButtonsSettings::ReferralCenter, {*this, &ReferralMenu::CreateButton});
}

// Without a server nobody could be invited.
void ReferralMenu::CreateButton(Node& column) {
    if (!HasServer()) return;
    const auto molde = Template::Find("Moldes/referral/ReferralCenterButton");
    // `button` stays null when creation is skipped, so its users in this class test it first.
    button = molde->Place<ReferralCenterMainMenuController>(column).Get();
    if (button) button->Setup();
}

// Prizes that change the map are applied again on each device that the player uses.
void ReferralMenu::RestoreMapItems(MenuTurn turn) {
    // Set first, so that the map is restored once in the life of this object.
    areMapItemsRestored = true;
    // Only rewards that change map items are applied. Applying the others, such as coins, would
    // pay out a claimed prize again.
    for (const int goal : Referrals().ClaimedGoalPrizes())
        for (const auto& reward : Referrals().GetGoalReferralReward(goal))
            if (As<MapItemStateReward>(*reward)) reward->Apply();
    turn.GoOn();
}

// --- Opening

// On the second visit, a player without a name is asked for one, as friends will see it.
void ReferralMenu::OpenReferralCenter() {
    Tutorials().CheckAndHideTutorial(ButtonTutorial);
    UserProfileNameManager& names = Names();
    // Goes straight on during the first visit, after the question was asked once, or if a name is
    // set.
    if (!wasOpened.Get() || wasNameAsked.Get() || names.IsProfileNameEverSet()) return Fetch();
    wasNameAsked.Set(true);
    // Both outcomes lead to Fetch(), so declining to give a name does not keep the player out.
    names.AskForUserProfileName({*this, &ReferralMenu::Fetch}, {*this, &ReferralMenu::Fetch});
}

void ReferralMenu::Fetch() {
    // Closed again by Open() on success and by `fail` on failure; no path may leave it up.
    waiting.BegingWaiting();
    const auto fail = [this](InitializeFailureReason reason) {
        waiting.CloseWaiting();
        const bool isOffline = reason == InitializeFailureReason::NetworkConnectionError;
        Popup_ConfirmBox::Tell(
            Localized(isOffline ? "Message/Network/AskForInternet" : "Message/Network/ServerNotResponse"));
    };
    ReferralServer().Refresh({*this, &ReferralMenu::Open}, {*this, fail});
}

void ReferralMenu::Open() {
    waiting.CloseWaiting();
    // The last step depends on the player: 75, 76, 77 if a friend's code was used already,
    // otherwise 75, 76, 78.
    const int lastTutorial = Referrals().IsReferralCodeUsed() ? ShareTutorial : EnterCodeTutorial;
    // Replaces the manager of an earlier visit. It is a member because the popup's callback is
    // bound to it and may run after this method has returned.
    tutorials.emplace(ExternalTutorialSettings{.tutorialSequence = {OwnCodeTutorial, PrizesTutorial, lastTutorial},
                                               .startDelay = 0.3f});
    // The tutorials start through the popup's callback, so they wait until a message about new
    // friends has been closed.
    GameManager::Instance()->OpenPopup<Popup_ReferralCenter>()->Setup(
        {*tutorials, &ExternalTutorialManager::TryStartTutorials});
    if (button) button->ClearNews();
    // Set only here, after a successful fetch, so a failed attempt does not count as the first
    // visit.
    wasOpened.Set(true);
}

bool ReferralMenu::CanEnterCode() const { return HasServer(); }

void ReferralMenu::EnterCode(Completion onFinish) {
    // Whether a code was used is dropped: onFinish runs in both cases.
    GameManager::Instance()->OpenPopup<Popup_EnterReferralCode>(
        Delegate<bool>(*this, [onFinish](bool) { onFinish(); }));
}

// --- Reminding

bool ReferralMenu::IsReminderDue() const {
    // Reminders stop at the maximum count or once progress reaches 1. With a maximum of 0 none is
    // ever due.
    if (remindingCount.Get() >= settings.maxRemindingCount || !Referrals().IsAvailable() || Referrals().Progress() >= 1)
        return false;
    // A value that was never stored counts as true, so a new player gets the first waiting time.
    const bool isFirst = isFirstReminder.Get(true);
    const std::chrono::days wait(isFirst ? settings.firstTimeRemindingDay : settings.otherTimeRemindingDay);
    const auto isLongAgo = [wait](DateTime time) { return UtcNow() - time >= wait; };
    // The same wait must have passed since the unlocking, the last share if there was one, and the
    // last reminder unless this is the first. With a wait of 7 days, a share 6 days ago holds the
    // reminder back even if the other two are older.
    return isLongAgo(Referrals().UnlockedTime()) &&
           (!SocialSharing::DoesEverSharingHappened() || isLongAgo(SocialSharing::GetLastShareTime())) &&
           (isFirst || isLongAgo(DateTime::FromFileTime(lastRemindingTime.Get())));
}

void ReferralMenu::Remind(MenuTurn turn) {
    turn.End();
    // The reminder is counted before the popup opens, so it counts even if the player dismisses
    // it.
    lastRemindingTime.Set(UtcNow().FileTime());
    remindingCount.Set(remindingCount.Get() + 1);
    isFirstReminder.Set(false);
    GameManager::Instance()->OpenPopup<Popup_ReferralCenterReminder>(
        Delegate<>(*this, &ReferralMenu::OpenReferralCenter));
}

// --- The button

void ReferralCenterMainMenuController::Open() { ServiceLocator::Find<ReferralMenu>().OpenReferralCenter(); }

void ReferralCenterMainMenuController::Setup() {
    // Shows or hides the button from what is known already, without waiting for the server. If the
    // unlocking comes later, the event handler calls the same method.
    ShowIfUnlocked();
    // The badge is set when the refresh succeeds. A failure has no handler and leaves the badge as
    // it was.
    ReferralServer().Refresh({*this, &ReferralCenterMainMenuController::ShowNews}, {});
}

void ReferralCenterMainMenuController::ShowIfUnlocked() { SetVisible(Referrals().IsUnlocked()); }

void ReferralCenterMainMenuController::ShowNews() {
    // Comes before the early return below, because the badge must be right even when the number of
    // friends has not grown.
    notifier->SetNotify(Referrals().HasUnclaimedReward() || Referrals().HasNewReferredPlayer(), *this);
    GameProfiler& profile = Profile();
    const int count = static_cast<int>(Referrals().ReferredPlayers().size());
    // Reports a count only when it exceeds the stored one: with 2 stored, 3 friends are stored and
    // sent, and a later refresh with 3 sends nothing.
    if (profile.LastReferredPlayersCount() >= count) return;
    profile.SetLastReferredPlayersCount(count);
    AnalyticsManager::SendEvent(AnalyticsData_Referral_ReferredPlayersCount(count));
}

void ReferralCenterMainMenuController::Describe(Fields& field) {
    Base::Describe(field);
    field("notifier", notifier);
    field.Call("Open", &ReferralCenterMainMenuController::Open);
}
