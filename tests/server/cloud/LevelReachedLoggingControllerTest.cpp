/*
 * Plays three won levels and checks that the controller, which is driven only by the level-scored
 * event, sends one report of the player's items, for the one level on the configured list.
 */
#include <gtest/gtest.h>

#include "server/cloud/LevelReachedLoggingController.h"
#include "tests/support/client/OnlineGame.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

TEST(LevelReachedLoggingControllerTest, ReportsThePlayersItemsAfterAConfiguredLevel) {
    OnlineGame game;
    game.services.assets.texts["server/config/levelReachedLoggingServerConfig"] = R"({"levels": [10, 20]})";
    TestPlayer player;
    const LevelReachedLoggingController controller;
    const auto win = [&](int lastUnlockedLevel) {
        // The level is set before the event, because the report is made for the level the player
        // has reached when the event arrives.
        player->profiler.SetLastUnlockedLevel(lastUnlockedLevel);
        game.services.events.Propagate(LevelScoredEvent(30));
    };
    player->profiler.SetCoinCount(100);
    player->profiler.SetStarCount(2);
    player->profiler.SetLifeCount(4);
    player->boosters.SetBoosterCount(Booster::DoubleBomb, 7);
    player->lifeManager.SetInfiniteLifeSecond(game.services.clock.now.UnixSeconds(), 600);
    player->boosters.AddInfiniteBooster(Booster::Rainbow, 60);
    // Of 8, 10 and 9 only 10 is configured, so the wins around it must send nothing.
    win(8);
    win(10);
    win(9);

    const std::string request = "POST /token/player/update/statistics/";
    game.RunUntil([&] { return !game.server.Asked(request).empty(); });
    // The report includes what the win itself brings: 100 + 30 coins, 2 + 1 stars and 4 + 1 lives.
    EXPECT_EQ(game.server.Asked(request).front().body,
              R"({"level":10,"statistics":{"Coins":130,"Stars":3,"Lives":5,"InfiniteLives":600,)"
              R"("Boosters":{"Bombs":7,"Rainbows":3,"TntRainbows":3},)"
              R"("InfiniteBoosters":{"Bombs":0,"Rainbows":60,"TntRainbows":0}}})");
    // Extra frames give an unwanted second report time to arrive.
    for (int frame = 0; frame < 10; ++frame) game.Step();
    EXPECT_EQ(game.server.Asked(request).size(), 1u);
}

}  // namespace
