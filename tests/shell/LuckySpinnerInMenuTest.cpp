/*
 * Plays the lucky spinner from the main menu: a due tutorial that leads to the wheel, a spin that
 * is ready again, and a prize that the life counter must not show too early. The tests prepare the
 * player's state, then start a second GameStage over the same store and play it by tapping nodes
 * by name.
 */
#include "economy/view/luckyspinner/Popup_LuckySpinner.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/tutorial/Popup_Tutorial.h"

namespace {

constexpr std::size_t EndlessLives = 2;  // the number of its slice

struct LuckySpinnerInMenuTest : PlayedGame {};

TEST_F(LuckySpinnerInMenuTest, TutorialLeadsToTheNewWheel) {
    Profile().SetLastUnlockedLevel(12);
    store.SetInt(TutorialManager::TutorialShowedString(27), 0);
    // The old stage must be gone before make_unique builds the next one; a plain assignment would
    // build the new game while the old one still runs on the same store.
    game.reset();
    game = std::make_unique<GameStage>(store);
    game->Run(4);
    ASSERT_TRUE(IsOpen<Popup_Tutorial>());
    game->Tap("mapPlayButton");
    EXPECT_TRUE(IsOpen<Popup_Tutorial>()) << "tutorial blocks all other buttons";
    game->Tap("luckySpinnerButton");
    game->Run(1);
    EXPECT_TRUE(IsOpen<Popup_LuckySpinner>());
}

TEST_F(LuckySpinnerInMenuTest, WheelIsReadyAgainWithoutAServer) {
    Profile().SetLastUnlockedLevel(12);
    store.SetString("MainMenu_LuckySpinner", "1700000000");  // some time ago
    game.reset();
    game = std::make_unique<GameStage>(store);
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    EXPECT_TRUE(Scenes::FindNode("readyBanner")->IsActiveInTree());
    game->Tap("luckySpinnerButton");
    game->Run(1);
    EXPECT_TRUE(IsOpen<Popup_LuckySpinner>());
}

TEST_F(LuckySpinnerInMenuTest, LifeCounterChangesOnlyAfterThePrizeIsTaken) {
    Profile().SetLastUnlockedLevel(12);
    game.reset();
    game = std::make_unique<GameStage>(store);
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    game->Tap("luckySpinnerButton");
    game->Run(1);
    const Ptr<Popup_LuckySpinner> wheel = game->Screens().GetPopup<Popup_LuckySpinner>();
    ASSERT_TRUE(wheel);
    const auto isEndless = [] { return Scenes::FindNode("infiniteLifeRemainTime")->IsActive(); };
    // The reward is applied before the wheel stops, so lives are already endless while the counter
    // has to go on showing "5" until the popup closes.
    InfiniteLifeReward(3600).Apply();
    wheel->StopRotatingAndGetReadyToBeClaimed(EndlessLives);
    game->Run(1);
    EXPECT_FALSE(isEndless());
    for (const Ref<LifeHudController>& lives : Scenes::Root().FindAll<LifeHudController>())
        EXPECT_EQ(lives->GetNode().FindNode("amountText")->Get<TextAdapter>()->GetText(), "5");
    wheel->Close();
    game->Run(1);
    EXPECT_TRUE(isEndless());

    // Opening the wheel once more must not leave the remaining time empty on a counter.
    game->Tap("luckySpinnerButton");
    game->Run(1);
    for (const Ref<LifeHudController>& lives : Scenes::Root().FindAll<LifeHudController>())
        EXPECT_NE(lives->GetNode().FindNode("infiniteLifeRemainTime")->Get<TextAdapter>()->GetText(), "");
}

}  // namespace
