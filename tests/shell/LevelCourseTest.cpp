/*
 * Plays levels to their possible ends: won, lost, left, or cut off because the game closes. Most
 * tests change the first level's config in place before starting it, so that the wanted end comes
 * soon. Progress lives in the store, which outlasts the game, so tests destroy the game, build
 * another one on the same store and read the profile to see what was kept. Other tests check which
 * popups and nodes may be seen or used while a win is on its way.
 */
#include "board/engine/LevelWinSequenceSystem.h"
#include "board/model/factories/TileFactory.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "economy/LifeManager.h"
#include "economy/shop/BrisquelShopCenter.h"
#include "economy/shop/ShopPackages.h"
#include "economy/view/piggybank/Popup_PiggyBankReward.h"
#include "economy/view/shop/Popup_Shop.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/seasonpass/SeasonPassEventController.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_WaitBox.h"

namespace {

struct LevelCourseTest : PlayedGame {
    // Plays until the last goal is reached. The board is still moving then.
    void PlayToTheLastGoal() {
        // A goal of one keeps the wait short. The stopping system is asked on each check, also
        // right after a move, so the wait can end before the celebration opens. Callers need this
        // gap between reaching the goal and showing the win.
        ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.goals[0].goalAmount = 1;
        StartLevel();
        const auto isGoalReached = [this] {
            if (IsTurn()) Move();
            return Level()->Controller().GetSystem<LevelStoppingSystem>()->GoalsAreReached();
        };
        ASSERT_TRUE(game->RunUntil(isGoalReached, 30));
    }
};

TEST_F(LevelCourseTest, AWinLeadsToTheNextLevel) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    level.goals[0].goalAmount = 6;  // so that some moves are left over
    level.maxMove = 8;
    OpenLevelInfo();
    game->SavePicture("course-1-level-info");
    StartLevel();
    // Starting a level takes one of the five lives at once. The win gives it back, which is why 5
    // are expected further down and 4 again once the next level has started.
    EXPECT_EQ(Profile().LifeCount(), 4);
    game->SavePicture("course-2-level");
    ASSERT_TRUE(PlayUntilOpen<Popup_WinCeleberation>(90));
    game->Run(0.6f);
    game->SavePicture("course-3-all-done");
    game->Run(2.5f);
    game->SavePicture("course-4-win-sequence");
    game->Run(2.5f);
    game->SavePicture("course-4-moves-become-pieces");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 60));
    const int coins = Profile().CoinCount();
    EXPECT_GT(coins, 1050);  // the level's reward, and something for each special piece
    EXPECT_EQ(Profile().LastUnlockedLevel(), 1);
    EXPECT_EQ(Profile().LifeCount(), 5);
    game->Run(1.5f);
    game->SavePicture("course-5-win");
    game->Tap("continueButton");
    game->Run(1);
    game->SavePicture("course-6-rewards");
    ASSERT_TRUE(ComesToTheMenu(10));
    game->Run(1);
    game->SavePicture("course-7-menu");

    // The old game has to be gone before the new one is built. Assigning the new one directly
    // would construct it first, and two games would exist on the same store for a moment.
    game.reset();
    game = std::make_unique<GameStage>(store);
    EXPECT_EQ(Profile().CoinCount(), coins);
    StartLevel();
    EXPECT_EQ(Level()->CurrentLevelIndex(), 1);
    EXPECT_EQ(Profile().LifeCount(), 4);
}

TEST_F(LevelCourseTest, WinCountsWhenTheGameClosesDuringItsCelebration) {
    store.SetInt("PIGGY_BANK_UNLOCK_STATE", 1);
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig.goals[0].goalAmount = 6;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_WinCeleberation>(90));
    // Both counts are read when the celebration has opened, and at that time they do not yet hold
    // the win. The restart must therefore bring one star and 50 coins more than these.
    const int stars = Profile().StarCount(), coins = Profile().CoinCount();
    // The second round shows that the win is counted just once. It expects the same values as the
    // first, so a game that paid the win again at its start would end up with stars + 2.
    for (int start = 0; start < 2; ++start) {
        game.reset();
        game = std::make_unique<GameStage>(store);
        EXPECT_EQ(Profile().LastUnlockedLevel(), 1);
        EXPECT_EQ(Profile().StarCount(), stars + 1);
        EXPECT_EQ(Profile().CoinCount(), coins + 50) << "win first pays only the level's own coins";
        // The bank holds the level's 50 coins times its multiplier: with a multiplier of 2 it
        // would be 100.
        EXPECT_EQ(Bank().CurrentSavedCoins(), 50 * Bank().RewardMultiplier());
        EXPECT_EQ(Profile().LifeCount(), 5);
    }
}

TEST_F(LevelCourseTest, EventOpensAtOnceWhenTheGameClosedDuringTheWin) {
    Profile().SetLastUnlockedLevel(4);  // one level before the season
    StartLevel();
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
    game.reset();
    // This game gets a calendar with events. The win has to be counted by the time the constructor
    // returns, because the season's controller is looked up without running the game any further.
    game = std::make_unique<GameStage>(store, Stage::Show::Nothing, Delegate<>(), Calendar::WithEvents);
    EXPECT_TRUE(ServiceLocator::Find<BrisquelLiveOpsManager>().Find<SeasonPass::SeasonPassEventController>());
}

TEST_F(LevelCourseTest, AWinCanBeSkippedAtAnyMoment) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    level.goals[0].goalAmount = 6;
    for (float moment : {0.2f, 2.5f, 4.5f, 6.f}) {  // before the coins come, and while left-over moves fly
        // The smaller goal is set on the first level only, and each win unlocks the next one.
        // Without this reset the second round would play another level.
        Profile().SetLastUnlockedLevel(0);
        StartLevel();
        ASSERT_TRUE(PlayUntilOpen<Popup_WinCeleberation>(60));
        game->Run(moment);
        game->Tap("skipArea");
        ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_Win>(); }, 12))
            << "win popup opens when skipped after " << moment;
        game->Run(0.5f);
        game->Tap("continueButton");
    }
}

TEST_F(LevelCourseTest, WinSequenceContinuesBeforeItsLastPieceLands) {
    StartLevel();
    GameplayController& level = Level()->Controller();
    const TileToPlace last{ServiceLocator::Find<TileFactory>().CreateBombTile(),
                           *level.GetGameBoard().GetCellStackBoard()(3, 3)};
    std::string course;
    // Both callbacks write into one string, so the string records their order. The answer has to
    // come first, which lets the win sequence go on while the piece is still flying. The span
    // points at a local variable, which lives until the test ends and so outlasts the 3 seconds.
    level.GetPresentationHandler<WinSequencePresentationHandler>()->PlaceExplosives(
        {&last, 1}, {level, [&course](const TileToPlace&) { course += "landed "; }},
        {level, [&course] { course += "answered "; }});
    game->Run(3);
    EXPECT_EQ(course, "answered landed ");
}

TEST_F(LevelCourseTest, WinningEndsThePowerUpSelection) {
    Profile().SetLastUnlockedLevel(10);
    StartLevel();
    game->Tap("hammer");
    const Node& aiming = *Scenes::FindNode("powerUpSelection");
    EXPECT_TRUE(aiming.IsActive());
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
    // The selection is checked a moment after the celebration opens and not in the same frame,
    // which gives it time to close.
    game->Run(0.3f);
    EXPECT_FALSE(aiming.IsActive());
    game->Tap("skipArea");
    game->Tap("hammer");
    EXPECT_FALSE(aiming.IsActive()) << "power-up cannot be selected while the board closes";
}

TEST_F(LevelCourseTest, ShopDoesNotHideTheCelebration) {
    Profile().SetLastUnlockedLevel(10);
    // With neither a hammer nor coins to buy one, the tap on the hammer and two confirmations lead
    // to the shop. The win must then close it, or it would cover the celebration.
    Profile().SetCoinCount(0);
    Profile().SetPowerUpCount(PowerUp::Hammer, 0);
    StartLevel();
    for (const char* button : {"hammer", "confirmButton", "confirmButton"}) {
        game->Tap(button);
        game->Run(0.5f);
    }
    ASSERT_TRUE(IsOpen<Popup_Shop>());
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
    EXPECT_FALSE(IsOpen<Popup_Shop>());
}

TEST_F(LevelCourseTest, NoShopOpensAfterTheWinWhenItsPricesComeLate) {
    StartLevel();
    // A package without a known price makes the shop wait, so the wait box opens in place of the
    // shop.
    const auto package = std::make_shared<ShopCoinPackage>();
    package->sku = "not asked for yet";
    ServiceLocator::Find<BrisquelShopCenter>().AddPackage("new", package);
    ServiceLocator::Find<ShopPopupCreator>().TrySetupMainShop("PowerUp", {});
    ASSERT_TRUE(IsOpen<Popup_WaitBox>());
    Level()->HandlePreWin();
    EXPECT_FALSE(IsOpen<Popup_WaitBox>());
    // Hiding the wait box is not enough. This half second would reveal a shop that is still going
    // to open once the waiting ends.
    game->Run(0.5f);
    EXPECT_FALSE(IsOpen<Popup_Shop>());
}

TEST_F(LevelCourseTest, CoinPanelAppearsOnceAfterAWin) {
    StartLevel();
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
    game->Run(2.4f);
    const Node& coins = *Scenes::FindNode("coinsPanel");
    // The wait has to run out for the test to pass. A scale below 0.9 within these two seconds
    // would mean that the panel, already shown by now, is growing in a second time.
    EXPECT_FALSE(game->RunUntil([&coins] { return coins.Scale().x < 0.9f; }, 2));
}

TEST_F(LevelCourseTest, LeavingALevelNeedsConfirmation) {
    StartLevel();
    game->Tap("leaveButton");
    game->Run(0.5f);
    game->SavePicture("course-10-leave");
    // The confirm button stays in the level, and the cancel button is the one that leaves it. The
    // other tests here rely on the same meaning.
    game->Tap("confirmButton");
    EXPECT_TRUE(Level());

    game->Tap("leaveButton");
    Level()->HandlePreWin();
    EXPECT_FALSE(game->Screens().CurrentPopup()) << "question about leaving closes when the level is won";
    game->Tap("leaveButton");
    EXPECT_FALSE(game->Screens().CurrentPopup());
}

TEST_F(LevelCourseTest, WinCountsWhenTheGameClosesBeforeTheBoardSettles) {
    for (const bool closes : {false, true}) {
        // Progress is set back in both rounds, so an unlocked level of 1 can only come from the
        // win of this round and not from the one before.
        Profile().SetLastUnlockedLevel(0);
        PlayToTheLastGoal();
        if (closes)
            game->GetRuntime().Quit();
        else
            game->GetRuntime().SetPaused(true);  // and the phone ends it
        game.reset();
        game = std::make_unique<GameStage>(store);
        EXPECT_EQ(Profile().LastUnlockedLevel(), 1) << closes;
        EXPECT_EQ(Profile().LifeCount(), 5) << closes;
    }
}

TEST_F(LevelCourseTest, WonLevelCannotBeLeftWhileTheBoardSettles) {
    PlayToTheLastGoal();
    // Neither tap may have an effect, since the goal is already reached. If the question about
    // leaving still opened, the second tap would leave the level and the celebration would not
    // come.
    game->Tap("leaveButton");
    game->Tap("cancelButton");
    EXPECT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 10));
}

TEST_F(LevelCourseTest, LeavingALevelCostsALife) {
    StartLevel();
    game->Tap("leaveButton");
    game->Tap("cancelButton");
    ASSERT_TRUE(ComesToTheMenu());
    EXPECT_FALSE(Level());
    EXPECT_EQ(Profile().LifeCount(), 4);
}

TEST_F(LevelCourseTest, LevelCannotBeWonAfterLeavingIt) {
    StartLevel();
    game->Tap("leaveButton");
    game->Tap("cancelButton");
    // The win is forced while the level is on its way out. The result is read in a new game, so
    // the win must not have reached the store either.
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(ComesToTheMenu());
    game.reset();
    game = std::make_unique<GameStage>(store);
    EXPECT_EQ(Profile().LastUnlockedLevel(), 0);
}

TEST_F(LevelCourseTest, QuestionAboutLeavingClosesWhenTheLevelIsLost) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    // One move and a goal of 99 make the loss certain, and it comes while the question about
    // leaving is still open.
    level.maxMove = 1;
    level.goals[0].goalAmount = 99;
    StartLevel();
    Move();
    game->Tap("leaveButton");  // before the move has been counted
    EXPECT_TRUE(IsOpen<Popup_ConfirmBox>());
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_GameOver>(); }, 20));
    EXPECT_FALSE(IsOpen<Popup_ConfirmBox>());
}

TEST_F(LevelCourseTest, AChallengeIsPlayedOnceAndWarnsOfItsLoss) {
    BoardConfig& level = *ServiceLocator::Find<LevelManager>().GetLevelConfig(0);
    level.challengeLevelConfig.challengeMoveCount = 1;
    level.levelConfig.goals[0].goalAmount = 99;
    OpenLevelInfo();
    EXPECT_TRUE(IsOpen<Popup_LevelInfo_ChallengeLevel>());
    game->SavePicture("course-11-challenge");
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    // Losing uses the challenge up: the level's config offers none from now on.
    EXPECT_FALSE(level.HasChallengeLevel());
    game->Run(0.5f);
    // The first tap on exit only shows what is at stake, and the popup stays open. It takes the
    // second tap to leave.
    game->Tap("exitButton");
    game->Run(0.5f);
    EXPECT_TRUE(IsOpen<Popup_GameOver>() && Scenes::FindNode("stakeText"));
    game->SavePicture("course-12-challenge-at-stake");
    game->Tap("exitButton");
    ASSERT_TRUE(ComesToTheMenu());
}

// The piggy bank shows its coins before the win popup opens, and the player may close the game at that moment.
TEST_F(LevelCourseTest, ChallengeRewardCountsBeforeTheWinPopupOpens) {
    store.SetInt("PIGGY_BANK_UNLOCK_STATE", 1);
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->challengeLevelConfig.challengeMoveCount = 30;
    StartLevel();
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_PiggyBankReward>(); }, 60));
    game.reset();
    game = std::make_unique<GameStage>(store);
    EXPECT_EQ(Profile().LastUnlockedLevel(), 1);
    // The reward of the challenge shows as infinite life. It has to be stored before the bank's
    // popup opens, because the game is closed right there.
    EXPECT_TRUE(ServiceLocator::Find<LifeManager>().IsInInfiniteLife());
}

TEST_F(LevelCourseTest, ChallengeCoinsReachTheCounterWhenContinuingAtOnce) {
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->challengeLevelConfig.challengeMoveCount = 30;
    StartLevel();
    ForceWin();
    game->Tap("continueButton");
    game->Run(1.5f);
    ASSERT_TRUE(IsOpen<Popup_Win>());
    // The counter's text is compared with the coins in the profile. Coins that were still on their
    // way to the counter after 1.5 seconds would leave it at a smaller number.
    const HudPresentationController& hud = game->Screens().GetPopup<Popup_Win>()->GetHudPresentationController();
    const Node& counter = hud.TryGetHudElement(HudType::Coin)->Counter().GetNode();
    EXPECT_EQ(counter.Find<Text>(Search::Everything)->GetText(), std::to_string(Profile().CoinCount()));
}

TEST_F(LevelCourseTest, ChallengeRewardCountsDuringTheCelebration) {
    ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->challengeLevelConfig.challengeMoveCount = 30;
    StartLevel();
    DevOptions::Run("Gameplay", "Force Win");
    ASSERT_TRUE(game->RunUntil([this] { return IsOpen<Popup_WinCeleberation>(); }, 60));
    game.reset();
    game = std::make_unique<GameStage>(store);
    EXPECT_EQ(Profile().LastUnlockedLevel(), 1);
    EXPECT_TRUE(ServiceLocator::Find<LifeManager>().IsInInfiniteLife());
}

TEST_F(LevelCourseTest, ALossCanBeContinuedReplayedOrLeft) {
    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
    level.maxMove = 1;
    level.goals[0].goalAmount = 99;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(1);
    game->SavePicture("course-8-game-over");

    game->Tap("resumeButton");  // costs 900 of his 1000 coins
    game->Run(1);
    EXPECT_EQ(Profile().CoinCount(), 100);
    EXPECT_FALSE(game->Screens().CurrentPopup());
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    game->Run(0.5f);
    // The 100 coins left cannot pay for another continuation, so the count must stay as it is and
    // the next confirmation leads to the shop. Going back from there has to return to the lost
    // level's popup.
    game->Tap("resumeButton");
    game->Run(0.5f);
    game->SavePicture("course-9-too-few-coins");
    EXPECT_EQ(Profile().CoinCount(), 100);
    game->Tap("confirmButton");
    game->Run(1);
    ASSERT_TRUE(IsOpen<Popup_Shop>()) << "shop opens when coins are missing";
    game->Screens().CurrentPopup()->Back();
    game->Run(0.5f);
    EXPECT_TRUE(IsOpen<Popup_GameOver>());

    game->Tap("retryButton");
    game->Run(0.5f);
    // The lost level is still the current one right after the tap, so waiting for any level would
    // succeed at once. This reference lets the wait tell the new level from the old.
    const Ref<CampaignGameplayState> lost = Level().Get();
    game->Tap("playButton");
    game->Tap("playButton");  // a second, impatient tap
    ASSERT_TRUE(game->RunUntil([&] { return Level() && Level() != Ptr(lost.Get()); }, 3));
    // Five lives, less one for the first start and one for the replay, leave 3. If the second tap
    // had started a level as well, only 2 would be left.
    EXPECT_EQ(Profile().LifeCount(), 3);

    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(0.5f);
    game->Tap("exitButton");
    ASSERT_TRUE(ComesToTheMenu());
    EXPECT_EQ(Profile().LastUnlockedLevel(), 0);
}

}  // namespace
