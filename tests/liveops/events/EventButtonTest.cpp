/*
 * Checks that an event's menu button counts down, gives way to another text at zero, and turns up
 * although the menu was opened twice while it loaded. Each test makes the EventButton before the
 * menu creates its buttons, and keeps it alive while the game runs.
 */
#include <gmock/gmock.h>

#include "liveops/events/common/EventButton.h"
#include "tests/support/liveops/LiveOpsStage.h"

namespace {

TEST(EventButtonTest, CountsDownAndThenShowsThatItIsOver) {
    struct Sale : Living {
        TimeSpan left = std::chrono::seconds(75);
        TimeSpan Left() const { return left; }
    } sale;
    MemoryStore store;
    LiveOpsStage stage(store);
    const EventButton button(MainMenuButtonsSettings::JourneyOffer, "liveops/journeyoffer/MainMenuButton",
                             {sale, &Sale::Left}, {});
    stage.OpenMainMenu();
    EXPECT_EQ(Scenes::FindNode("detailedTimerText")->Get<TextAdapter>()->GetText(), "00:01:15");
    EXPECT_FALSE(Scenes::FindNode("finishedTimerText")->IsActive());
    sale.left = {};
    stage.Run(1.5f);
    EXPECT_FALSE(Scenes::FindNode("detailedTimerText")->IsActive());
    EXPECT_TRUE(Scenes::FindNode("finishedTimerText")->IsActive());
    for (const bool isShown : {false, true}) stage.manager->SetActiveAllPopups(isShown);
    // Time is left again after the countdown reached zero, so the end must not have been final.
    sale.left = std::chrono::seconds(30);
    stage.Run(1.1f);
    EXPECT_EQ(Scenes::FindNode("detailedTimerText")->Get<TextAdapter>()->GetText(), "00:00:30")
        << "countdown goes on once the clock is right, even if the menu was hidden meanwhile";
}

TEST(EventButtonTest, AppearsIfTheMenuReopensWhileItLoads) {
    MemoryStore store;
    LiveOpsStage stage(store);
    const BrisquelEventMetaData event;
    const EventButton button(MainMenuButtonsSettings::JourneyOffer, "liveops/journeyoffer/MainMenuButton", event, {});
    // The game does not run between the two calls, so the second comes before the first button has
    // loaded.
    for (int openings = 0; openings < 2; ++openings) stage.buttons.CreateButtons(stage.Root(), stage.Root());
    stage.Run(0.5f);
    EXPECT_TRUE(Scenes::FindNode("journeyOfferButton"));
}

}  // namespace
