#include <fmt/format.h>
#include <gtest/gtest.h>

#include "board/engine/DynamicDifficultyManager.h"
#include "economy/view/DynamicDifficultyMainMenuPopup.h"
#include "economy/view/LevelReachedRewardController.h"
#include "server/ServerConfigManager.h"
#include "tests/support/DyingStore.h"
#include "tests/ui/rewards/RewardStage.h"
#include "ui/rewards/Popup_ClaimReward.h"

namespace {

struct EarnedRewardsStage : RewardStage {
    explicit EarnedRewardsStage(KeyValueStore& owned) {
        ServiceLocator::Replace<KeyValueStore>(owned);
        ServiceLocator::Register(tasks);
        ServiceLocator::Register(server);
        List("[10, 20]");
    }
    // The server offers rewards for these levels: a key for level 10, two for level 20.
    void List(const std::string& levels) {
        std::string entries;
        for (const int level : {10, 20})
            if (levels.find(std::to_string(level)) != levels.npos)
                entries += fmt::format(R"({}{{"levelIndex": {}, "rewards": [{{"reward": "KeyReward", "count": {}}}]}})",
                                       entries.empty() ? "" : ",", level, level / 10);
        server.Take(R"({"config": {"levelReachedRewardConfig": {"levelReachedRewardConfigs": [)" + entries + "]}}}");
    }
    void OpenMainMenu() {
        isMenuDone = false;
        tasks.Execute({events, [this] { isMenuDone = true; }}, {});
        Run(0.1f);
    }
    // Takes all rewards and returns how many there were. Each one waits for a tap.
    int TakeAll() {
        int taken = 0;
        for (; manager->GetPopup<Popup_ClaimReward>(); ++taken) {
            Run(3);
            Tap("closeConfirmationButton");
            Run(1);
        }
        return taken;
    }
    int Keys() { return player->profiler.KeyCount(); }

    MainMenuTaskChainService tasks;
    ServerConfigManager server{1};
    bool isMenuDone = false;
};

const std::string Pending = "LevelReachedReward_PendingLevelRewards";

}  // namespace

TEST(LevelReachedRewardTest, IsGivenOnceWhenTheMenuOpens) {
    MemoryStore store;
    {
        EarnedRewardsStage stage(store);
        LevelReachedRewardController rewards;
        stage.player->profiler.SetLastUnlockedLevel(8);
        stage.player->profiler.OnWin(10);
        EXPECT_EQ(store.GetString(Pending), "");
        stage.player->profiler.OnWin(10);
        rewards.AddPending(10);
        EXPECT_EQ(store.GetString(Pending), "10,") << "level 10 is pending only once";
        rewards.AddPending(20);
    }
    for (int writes = 0; writes < 3; ++writes) {
        DyingStore dying(store, writes);
        {
            EarnedRewardsStage stage(dying);
            LevelReachedRewardController rewards;
            stage.OpenMainMenu();
            EXPECT_FALSE(stage.isMenuDone);
            EXPECT_EQ(stage.TakeAll(), 2);
            EXPECT_TRUE(stage.isMenuDone);
        }
        EarnedRewardsStage stage(dying.disk);
        LevelReachedRewardController rewards;
        stage.OpenMainMenu();
        stage.TakeAll();
        EXPECT_EQ(stage.Keys(), 4) << "keys are given once although the game died at write " << writes;
    }
}

TEST(LevelReachedRewardTest, RewardMissingFromTheServersListStaysPending) {
    MemoryStore store;
    store.SetString(Pending, "10,20,");
    EarnedRewardsStage stage(store);
    LevelReachedRewardController rewards;
    stage.List("[20]");
    stage.OpenMainMenu();
    EXPECT_EQ(stage.TakeAll(), 1);
    EXPECT_EQ(store.GetString(Pending), "10,");
    EXPECT_TRUE(stage.isMenuDone);
}

TEST(DynamicDifficultyGiftTest, GrantsInfiniteLivesBeforeShowingThem) {
    MemoryStore store;
    store.SetInt("DynamicDifficulty_LastLevelLoosedCount", 3);
    store.SetInt("DynamicDifficulty_DifficultyDetected", 1);
    store.SetString("DynamicDifficulty_DifficultyDetectionTime", "1");
    EarnedRewardsStage stage(store);
    DynamicDifficultyManager difficulty({3, {{0, 1800, 1.5f}}}, {stage.clock, [] { return true; }});
    ServiceLocator::Register(difficulty);
    DynamicDifficultyMainMenuPopup gift;
    stage.OpenMainMenu();
    EXPECT_TRUE(stage.player->lifeManager.IsInInfiniteLife());
    EXPECT_EQ(difficulty.infiniteLifeToGive.Get(), 0);
    ASSERT_TRUE(stage.manager->GetPopup<Popup_ClaimReward>());
    EXPECT_FALSE(stage.isMenuDone);
    stage.Run(6);
    EXPECT_TRUE(stage.isMenuDone);
}
