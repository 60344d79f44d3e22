/*
 * Runs a campaign from a server through the whole game and follows its link more often than it
 * pays. The event allows two rewards of 100 coins, and the store already holds the server's
 * address and an unlocked level when the game is built.
 */
#include <gmock/gmock.h>

#include "economy/GameProfiler.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/GameStage.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

// A server offers a campaign. The player follows its link three times, and two visits are paid.
TEST(CampaignOnServerTest, LinkAlwaysOpensButPaysOnlyTwice) {
    MemoryStore store;
    GameServer server;
    store.SetString("GAME_SERVER_URLS", server.AddressList());
    store.SetInt("LastUnlockedLevel", 7);
    server.AddEvent({.api = gameserver::Event::Api::Older,
                     .id = "news",
                     .dataType = "Zoror3.LiveOps.Campaign.Data.CampaignEventMetaData",
                     .rootType = "Zoror3.LiveOps.Campaign.Game.CampaignEventRoot",
                     .ownKeys = R"({"configurationMasterPath": "liveops/campaign", "link": "https://zoror.example/news",
                         "maxAttemptsToEarnReward": 2, "reward": {"reward": "CoinReward", "count": 100}})"});
    GameStage game(store, Stage::Show::Nothing, {server, &GameServer::Poll});
    const GameProfiler& player = ServiceLocator::Find<GameProfiler>();
    const int coins = player.CoinCount();
    ASSERT_TRUE(game.RunUntil([] { return bool(Scenes::FindNode("openButton")); }, 30))
        << "campaign opens its introduction";
    for (int visits = 1; visits <= 3; ++visits) {
        game.Run(0.5f);
        game.Tap("openButton");
        // The coins above the start are 100, 200 and again 200 after the three visits.
        EXPECT_EQ(player.CoinCount(), coins + 100 * std::min(visits, 2));
        // The reward's popup has to be gone before the next tap on the link's button.
        EXPECT_TRUE(game.RunUntil([&] { return !game.Screens().GetPopup<Popup_ClaimReward>(); }, 20));
    }
    EXPECT_THAT(game.device.openedLinks, testing::Each("https://zoror.example/news"));
    // The check above would also pass with no links at all, so the number is checked too.
    EXPECT_THAT(game.device.openedLinks, testing::SizeIs(3));
}

}  // namespace
