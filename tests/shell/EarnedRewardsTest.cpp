/*
 * Checks that a reward earned by winning reaches both the profile and the numbers in the menu, and
 * that a start corrects a stored booster count. The first test goes through the game's screens;
 * the second needs only a filled store and one start.
 */
#include "server/ServerConfigManager.h"
#include "tests/support/shell/PlayedGame.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/rewards/Popup_ClaimReward.h"
#include "ui/transitions/GameTransitionManager.h"

namespace {

TEST_F(PlayedGame, LevelReachedRewardArrivesInTheMenuCounters) {
    // The configuration has to be in place before the win, as its entry for levelIndex 1 supplies
    // the reward, including 500 of the coins counted at the end.
    ServiceLocator::Find<ServerConfigManager>().Take(
        R"({"config": {"levelReachedRewardConfig": {"levelReachedRewardConfigs": [{"levelIndex": 1,
            "title": {"localizedStrings": [{"languageCode": "en", "value": "For your first level"}]},
            "rewards": [{"reward": "CoinReward", "count": 500}, {"reward": "KeyReward", "count": 2},
                        {"reward": "AllBoostersReward", "count": 1}]}]}}})");
    ASSERT_TRUE(ComesToTheMenu());
    Profile().OnWin(70);
    ServiceLocator::Find<GameTransitionManager>().GoToLastMap<EmptyTransitionEffect>();
    ASSERT_TRUE(game->RunUntil([this] { return LeavesTasks() && IsOpen<Popup_ClaimReward>(); }, 3));
    game->Run(3);
    game->SavePicture("reached-level-reward");
    game->Tap("closeConfirmationButton");
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(3);
    const HudPresentationController& hud = MainMenu::Instance()->Hud();
    for (const auto& [type, owned] :
         {std::pair(HudType::Coin, Profile().CoinCount()), {HudType::Key, Profile().KeyCount()}})
        EXPECT_EQ(hud.TryGetHudElement(type)->GetNode().FindNode("amountText")->Get<Text>()->GetText(),
                  std::to_string(owned));
    EXPECT_EQ(Profile().CoinCount(), 1570);
}

TEST(CorrectionsTest, SurplusRainbowsOfATaskAreRemovedAtStart) {
    ExperiencedPlayer store;
    for (const auto& [index, count] : {std::pair(0, 5), {1, 1020}, {2, 7}})
        store.SetInt("boosterCountString" + std::to_string(index), count);
    store.SetInt("IsTaskDone_19", 1);
    // Constructing the stage is the start under test, so counts and flag must be stored before it;
    // booster 1 then drops from 1020 to 7.
    const GameStage game(store);
    EXPECT_EQ(store.GetInt("boosterCountString1"), 7);
}

}  // namespace
