#include "server/ITimeManager.h"
#include "shell/Game.h"
#include "tests/support/server/GameServer.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

struct RecordedAnalytics : IAnalyticsProvider {
    explicit RecordedAnalytics(std::vector<std::string>& sent) : sent(sent) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        const std::string name = TypeOf(event).FullName();
        if (name.find("_App_") == std::string::npos && name.find("_Flag_") == std::string::npos) return;
        std::string line = name.substr(name.find('_') + 1);
        if (line == "App_Minimize") line += " " + ToText(event.AnalyticParam().at("page_name"));
        sent.push_back(line);
    }
    std::vector<std::string>& sent;
};

TEST(GameTest, SendsAnalyticsForOpeningAndMinimizing) {
    ExperiencedPlayer store;
    std::vector<std::string> sent;
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<RecordedAnalytics>(sent));
    {
        GameStage game(store);
        EXPECT_EQ(sent, (std::vector<std::string>{"App_Open", "Flag_First_Open", "Flag_Cohort_Assign"}));
        sent.clear();
        game.Run(2.1f);
        game.GetRuntime().SetFocused(false);
        game.GetRuntime().SetFocused(true);
        game.Tap("mapPlayButton");
        game.Run(0.5f);
        game.Tap("playButton");
        game.Run(1.5f);
        game.GetRuntime().SetFocused(false);
        EXPECT_EQ(sent, (std::vector<std::string>{"App_Load", "App_Minimize main_menu", "App_Minimize match"}));
        sent.clear();
    }
    AnalyticsManager::RegisterAnalyticsProvider(std::make_unique<RecordedAnalytics>(sent));
    GameStage again(store);
    EXPECT_EQ(sent, (std::vector<std::string>{"App_Open", "Flag_Cohort_Assign"}));
}

TEST(GameTest, SyncsTheTimeWhenTheNetworkComesBackLate) {
    GameServer server;
    MemoryStore store;
    store.SetString("GAME_SERVER_URLS", server.AddressList());
    GameStage game(store, Stage::Show::Nothing, {server, &GameServer::Poll});
    game.Run(3);
    game.device.isOnline = false;
    game.GetRuntime().SetFocused(false);
    game.GetRuntime().SetFocused(true);
    game.Run(1);
    game.device.isOnline = true;
    EXPECT_TRUE(game.RunUntil([] { return ServiceLocator::Find<ITimeManager>().IsTimeSyncedWithServer(); }, 15));
}

// A phone may keep the game in memory for weeks, so this must not need another start.
TEST(GameTest, SchedulesAReminderThreeDaysAfterLeaving) {
    ExperiencedPlayer store;
    GameStage game(store);
    game.device.notifications.clear();
    game.GetRuntime().SetFocused(false);
    ASSERT_EQ(game.device.notifications.size(), 1u);
    EXPECT_EQ(game.device.notifications.begin()->second.delay, std::chrono::days(3));
}

}  // namespace
