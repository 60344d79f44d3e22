#include "ads/view/MainAdvertisementPlacementsManager.h"
#include "board/engine/DoubleRainbowManager.h"
#include "economy/LevelSessionProfiler.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "kit/Text.h"
#include "liveops/events/common/Hooks.h"
#include "server/ServerConfigManager.h"
#include "tests/support/ads/TestNetwork.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/level/Popup_Win.h"
#include "ui/popups/Popup_ConfirmBox.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

// Adverts are offered from the first occasion on, and players watch them to their end.
constexpr std::string_view Document = R"({"config": {
    "gameOverServerConfigData": {"isBoardPreviewActivate": true},
    "advertisementPlayersDataContainer_V3": {"adPlayers": [{"playerType": "Test.Good", "isEnable": true}]},
    "advertisementPlacementsConfig": {"nonPayingUsersAdPlacementConfigs": {
        "continueWithExtraMoveConfig": {"totalNeededLosses": 1}, "doubleLevelRewardConfig": {"totalNeededWins": 1}}}}})";

struct LevelEndOffersTest : PlayedGame {
    LevelEndOffersTest() {
        NameTestNetworks();
        ServiceLocator::Find<ServerConfigManager>().Take(Document);
        level.maxMove = 1;
        level.goals[0].goalAmount = 99;
    }
    int RemainingMoves() {
        return Level()
            ->Controller()
            .GetSystem<LevelStoppingSystem>()
            ->FindStoppingCondition<MovementStopCondition>()
            ->RemainingMovements();
    }

    LevelConfig& level = ServiceLocator::Find<LevelManager>().GetLevelConfig(0)->levelConfig;
};

TEST_F(LevelEndOffersTest, AnAdvertDoublesTheCoinsOfAWin) {
    level.goals[0].goalAmount = 3;
    level.maxMove = 5;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_Win>(60));
    const int score = game->Screens().GetPopup<Popup_Win>()->Score();
    EXPECT_EQ(Profile().CoinCount(), 1000 + score);
    game->Run(1);
    game->SavePicture("offer-double-coins");
    const HudPresentationController& hud = game->Screens().GetPopup<Popup_Win>()->GetHudPresentationController();
    const auto shown = [&hud](HudType type) {
        return hud.TryGetHudElement(type)->Counter().GetNode().Find<Text>(Search::Everything)->GetText();
    };
    hud.TryGetHudElement(HudType::Coin)->Counter().AddDelta(-30);  // another reward is still on its way
    EXPECT_EQ(shown(HudType::Coin), "970");
    game->Tap("parrotAdvertisementHolder");
    EXPECT_EQ(shown(HudType::Coin), "970");
    EXPECT_EQ(Profile().CoinCount(), 1000 + 2 * score);
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_EQ(Scenes::FindNode("rewardValuePresenterText")->Get<Text>()->GetText(), std::to_string(2 * score));
    const std::string stars = shown(HudType::Star);
    EXPECT_EQ(stars, std::to_string(Profile().StarCount() - 1));
    game->Tap("continueButton");
    game->Run(1.6f);
    ASSERT_TRUE(IsOpen<Popup_Win>());
    EXPECT_EQ(shown(HudType::Coin), std::to_string(970 + 2 * score))
        << "coin counter is complete before the win popup closes";
    EXPECT_EQ(shown(HudType::Star), std::to_string(Profile().StarCount()));
    ASSERT_TRUE(ComesToTheMenu(10));
}

// Events load their badges, so these hang on the win popup only after it has opened.
TEST_F(LevelEndOffersTest, NoAdvertIsOfferedBesideTwoEventBadges) {
    struct TwoEvents : Living {
        void HangBadges(const PopupWinOpenedEvent& opened) {
            HookContainer& hooks = opened.winPopup.GetHookContainer();
            const auto hang = [&hooks](Node& badge) { HangOn(hooks, *badge.Find<HookItem>()); };
            for (int i = 0; i < 2; ++i)
                ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync("Moldes/parts/DoubleRainbowHook",
                                                                                  hooks.GetNode(), {hooks, hang});
        }
        Hears<PopupWinOpenedEvent> winOpened{*this, &TwoEvents::HangBadges};
    } events;
    level.goals[0].goalAmount = 3;
    level.maxMove = 5;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_Win>(60));
    game->Run(1);
    EXPECT_EQ(game->Screens().GetPopup<Popup_Win>()->GetHookContainer().HookCounts(), 2);
    EXPECT_FALSE(Scenes::FindNode("parrotAdvertisementHolder")->IsActive());
}

TEST_F(LevelEndOffersTest, AdvertBeforeARetryBringsItsReward) {
    ServiceLocator::Find<ServerConfigManager>().Take(Replaced(
        Document, R"(doubleLevelRewardConfig": {"totalNeededWins)", R"(levelInfoConfig": {"totalNeededContinueLoses)"));
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(0.5f);
    for (const char* button : {"retryButton", "playButton", "confirmButton"}) {
        game->Tap(button);
        game->Run(0.5f);
    }
    game->Tap("confirmButton");  // closes the reward; the level begins once the screen is dark
    const LevelSessionProfiler& session = ServiceLocator::Find<LevelSessionProfiler>();
    EXPECT_EQ(session.BoostersReservedRewardsHandler.GetReservedRewardTypes().size() +
                  session.PowerUpsReservedRewardsHandler.GetReservedRewardTypes().size(),
              1u);
}

TEST_F(LevelEndOffersTest, AdvertContinuesALostLevelAfterABoardPreview) {
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(0.5f);
    game->SavePicture("offer-more-moves");
    game->Tap("previewButton");
    game->SavePicture("board-preview");
    game->Tap("leaveButton");
    EXPECT_FALSE(IsOpen<Popup_ConfirmBox>()) << "leave button does nothing in the board preview";
    game->Tap("returnButton");

    game->Tap("parrotAdvertisementHolder");
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_FALSE(game->Screens().CurrentPopup());
    EXPECT_EQ(RemainingMoves(), 2);
    EXPECT_EQ(Profile().CoinCount(), 1000);
    EXPECT_TRUE(MainAdvertisementPlacementsManager().IsAvailable<ContinuingWithExtraMovesAdPlacement>())
        << "advert for more moves stays available for the next loss";
}

TEST_F(LevelEndOffersTest, AdvertStillPaysAfterLeavingTheLevel) {
    ServiceLocator::Find<ServerConfigManager>().Take(Replaced(Document, "Test.Good", "Test.Slow"));
    const auto watchAndLeave = [this](std::string_view way) {
        game->Run(1);
        game->Tap("parrotAdvertisementHolder");
        TestNetwork<Networks::Slow>::fill();
        game->Tap(way);
        ASSERT_TRUE(ComesToTheMenu(20));
        TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    };
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    watchAndLeave("exitButton");

    level.goals[0].goalAmount = 3;
    level.maxMove = 5;
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_Win>(60));
    const int score = game->Screens().GetPopup<Popup_Win>()->Score();
    watchAndLeave("continueButton");
    EXPECT_EQ(Profile().CoinCount(), 1000 + 2 * score);
    EXPECT_TRUE(IsOpen<Popup_ClaimReward>()) << "coins of a late advert come with a message";
}

TEST_F(LevelEndOffersTest, LateAdvertContinuesTheLevelWhileThePlayerPreparesARetry) {
    ServiceLocator::Find<ServerConfigManager>().Take(Replaced(Document, "Test.Good", "Test.Slow"));
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(1);
    game->Tap("parrotAdvertisementHolder");
    TestNetwork<Networks::Slow>::fill();
    game->Tap("retryButton");
    game->Run(0.5f);
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>());
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_FALSE(game->Screens().CurrentPopup());
    EXPECT_EQ(RemainingMoves(), 2);
}

TEST_F(LevelEndOffersTest, LateAdvertGivesMovesAfterContinuingForCoins) {
    ServiceLocator::Find<ServerConfigManager>().Take(Replaced(Document, "Test.Good", "Test.Slow"));
    Profile().SetCoinCount(5000);
    const auto watchAndPay = [this] {
        StartLevel();
        ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
        game->Run(1);
        game->Tap("parrotAdvertisementHolder");
        TestNetwork<Networks::Slow>::fill();
        game->Tap("resumeButton");
    };
    watchAndPay();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60)) << "continued level is lost again";
    game->Run(0.5f);
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    game->Run(0.5f);
    game->Tap("confirmButton");
    game->Run(0.5f);
    EXPECT_FALSE(game->Screens().CurrentPopup()) << "late advert continues the lost level";
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    game->Run(1);
    game->Tap("exitButton");
    ASSERT_TRUE(ComesToTheMenu(20));

    watchAndPay();
    const auto isLost = [this] {
        if (IsTurn()) Move();
        return bool(Level()->Controller().GetSystem<LevelStoppingSystem>()->StoppingCause());
    };
    ASSERT_TRUE(game->RunUntil(isLost, 60));
    game->Run(0.3f);
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    game->Run(2);
    EXPECT_FALSE(IsOpen<Popup_GameOver>()) << "late advert gives moves before the game-over popup opens";
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(60));
    game->Run(1);
    game->Tap("exitButton");
    ASSERT_TRUE(ComesToTheMenu(20));

    level.goals[0].goalAmount = 12;
    watchAndPay();
    ASSERT_TRUE(PlayUntilOpen<Popup_Win>(60));
    TestNetwork<Networks::Slow>::end(AdShownResult::Completed);
    game->Run(10);
    EXPECT_EQ(Profile().LastUnlockedLevel(), 1) << "level is won only once";
}

TEST_F(LevelEndOffersTest, GivingUpWarnsOnceOfLosingTheDoubleRainbow) {
    store.SetInt("Is_DoubleRainbow_Active", 1);
    DoubleRainbowManager rainbows({.isEnabled = true, .winsRequiredToUnlock = 3}, {});
    ServiceLocator::Replace(rainbows);
    ASSERT_TRUE(rainbows.IsDoubleRainbowActive());
    StartLevel();
    ASSERT_TRUE(PlayUntilOpen<Popup_GameOver>(30));
    game->Run(0.5f);
    game->Tap("retryButton");
    game->Run(0.5f);
    game->Drag(Input::Position(), {}, 1);  // he taps on, and has not read the warning yet
    EXPECT_TRUE(IsOpen<Popup_GameOver>() && Scenes::FindNode("stakeText"));
    game->SavePicture("double-rainbow-at-stake");
    EXPECT_TRUE(rainbows.IsDoubleRainbowActive());
    game->Tap("retryButton");
    EXPECT_FALSE(rainbows.IsDoubleRainbowActive());
    EXPECT_TRUE(IsOpen<Popup_LevelInfo>());

    game->Run(0.5f);
    game->Screens().GetPopup<Popup_LevelInfo>()->Back();
    game->Run(0.5f);
    Profile().SetCoinCount(5000);
    game->Tap("resumeButton");
    EXPECT_TRUE(rainbows.IsDoubleRainbowActive()) << "the player has continued the lost level after all";
}

}  // namespace
