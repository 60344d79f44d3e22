#include <csignal>
#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "economy/Rewards.h"
#include "foundation/platform/StoredValues.h"
#include "tests/support/TestServices.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using namespace std::chrono_literals;

// A player whose state is stored in a file, and whose game is killed without warning.
struct StoredPlayerTest : testing::Test {
    StoredPlayerTest() { std::filesystem::remove_all(folder); }
    ~StoredPlayerTest() override { std::filesystem::remove_all(folder); }

    void Play(const std::function<void(const TestPlayer::Owned&)>& play) {
        std::filesystem::create_directories(folder);
        StoredValues store(folder / "state");
        ServiceLocator::Replace<KeyValueStore>(store);
        TestPlayer player;
        play(*player.operator->());
    }
    void PlayUntilKilled(const std::function<void(const TestPlayer::Owned&)>& play) {
        const pid_t game = fork();
        if (game == 0) {
            Play([&](const TestPlayer::Owned& player) {
                play(player);
                kill(getpid(), SIGKILL);
            });
            _exit(1);
        }
        int status = 0;
        waitpid(game, &status, 0);
        ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
    }

    TestServices services;
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("StoredPlayer" + std::to_string(getpid()));
};

TEST_F(StoredPlayerTest, KeepsRewardsAndCostsAfterTheGameIsKilled) {
    PlayUntilKilled([](const TestPlayer::Owned& player) {
        player.profiler.OnWin(70);
        player.boosters.AddInfiniteBooster(Booster::Rainbow, 600);
        player.boosters.ConsumeBooster(Booster::DoubleBomb);
        CoinReward(30).Apply();
    });
    PlayUntilKilled([](const TestPlayer::Owned& player) { player.profiler.ConsumeLifeCount(); });
    for (int start = 0; start < 2; ++start)  // a restart gives nothing twice
        Play([](const TestPlayer::Owned& player) {
            player.profiler.Update();
            EXPECT_EQ(player.profiler.LastUnlockedLevel(), 1);
            EXPECT_EQ(player.profiler.StarCount(), 2);
            EXPECT_EQ(player.profiler.CoinCount(), 1100);
            EXPECT_EQ(player.profiler.LifeCount(), 4);
            EXPECT_EQ(player.boosters.GetRemainingInfinityBoosterTime(Booster::Rainbow), 600);
            EXPECT_EQ(player.boosters.GetBoosterCount(Booster::DoubleBomb), 2);
        });
}

TEST_F(StoredPlayerTest, RegainedLifeCountsOnceAfterTheGameIsKilled) {
    PlayUntilKilled([](const TestPlayer::Owned& player) {
        player.profiler.SetLifeCount(5);
        for (int i = 0; i < 3; ++i) player.profiler.ConsumeLifeCount();
    });
    services.clock.Pass(31min);
    for (int start = 0; start < 2; ++start)
        PlayUntilKilled([](const TestPlayer::Owned& player) { player.profiler.Update(); });
    Play([](const TestPlayer::Owned& player) {
        player.profiler.Update();
        EXPECT_EQ(player.profiler.LifeCount(), 3);
    });
}

}  // namespace
