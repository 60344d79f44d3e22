#include <gmock/gmock.h>

#include "economy/GameProfiler.h"
#include "foundation/base/PersistentTypes.h"
#include "liveops/core/LiveEvent.h"
#include "liveops/core/LiveOpsServices.h"
#include "shell/SplashTask.h"
#include "tests/support/DyingStore.h"
#include "tests/support/client/OnlineGame.h"
#include "tests/support/economy/TestPlayer.h"

namespace {

using namespace std::chrono_literals;
using testing::IsEmpty;
using testing::SizeIs;

// An event that can be played as long as it lasts.
struct TestFairData : BrisquelEventMetaData {};
struct TestFair : Living {
    explicit TestFair(const TestFairData& data) : data(data) {}
    static Standing StandingOf(const TestFairData&) { return Standing::Playing; }

    const TestFairData& data;
};
const LiveEvent<TestFairData, TestFair> testFair("TestFairData", "TestFair");

// The player's device and the servers, which stay the same when the game restarts.
struct EventLifeTimeTest : testing::TestWithParam<gameserver::Event::Api> {
    EventLifeTimeTest() {
        game.Configure("configurations/LiveOpsServer");
        game.server.time = NowTimeUnix();
    }
    void Pass(std::chrono::seconds time) {
        game.services.clock.Pass(time);
        game.server.MoveTime(time.count());
    }
    // Starts the game, opens its menu and kills it. Only the given number of writes reaches the disk.
    void Play(int writes = 1000) {
        DyingStore store(disk, writes);
        ServiceLocator::Replace<KeyValueStore>(store);
        store.SetString("GAME_SERVER_URLS", game.server.AddressList());
        game.lines.reset();
        game.lines.emplace();
        game.lines->userProfile->Init({});
        {
            const TestPlayer player;
            LiveOpsServices liveOps;
            bool isReady = false;
            liveOps.Initialize({liveOps, [&isReady] { isReady = true; }});
            game.RunUntil([&isReady] { return isReady; });
            auto& manager = ServiceLocator::Find<BrisquelLiveOpsManager>();
            manager.Settle();
            isPlaying = bool(manager.Find<TestFair>());
            for (int frames = 0; frames < 30; ++frames) {
                game.Step();
                std::this_thread::yield();
            }
        }
        disk = store.disk;
        ServiceLocator::Replace<KeyValueStore>(game.services.store);
    }
    bool IsKnownOnDisk() const {
        for (const char* keys : {"EventsLifeTime_", "EventsLifeTimeV2_"})
            for (const char* stage : {"PreActivated", "Activated", "Finished", "Terminated"})
                if (disk.HasKey(std::string(keys) + stage)) return true;
        return false;
    }

    OnlineGame game;
    MemoryStore disk;
    bool isPlaying = false;
};

INSTANTIATE_TEST_SUITE_P(BothServers, EventLifeTimeTest,
                         testing::Values(gameserver::Event::Api::Older, gameserver::Event::Api::Newer));

TEST_P(EventLifeTimeTest, EventIsJoinedAndClaimedOnceWhenTheGameIsKilled) {
    const bool isOlder = GetParam() == gameserver::Event::Api::Older;
    for (int writes = 0; writes < 8; ++writes) {
        disk = {};
        game.server.requests.clear();
        game.server.events.clear();
        const std::int64_t now = game.server.time;
        game.server.AddEvent({.api = GetParam(),
                              .id = "fair",
                              .dataType = "TestFairData",
                              .rootType = "TestFair",
                              .preActiveStart = now,
                              .start = now + 3600,
                              .end = now + 7200});
        for (const bool shouldPlay : {false, true, false}) {
            Play(writes);
            Play();
            EXPECT_EQ(isPlaying, shouldPlay) << "game killed at write " << writes;
            Pass(1h);
        }
        EXPECT_FALSE(IsKnownOnDisk());
        EXPECT_THAT(game.server.Asked(isOlder ? "POST /liveops/join" : "POST /token/event/join/"), SizeIs(1));
        EXPECT_THAT(
            game.server.Asked(isOlder ? "POST /liveops/claim-and-close" : "POST /token/event/leaderboard/claim/"),
            SizeIs(1));
    }
}

TEST(LiveOpsServicesTest, StartDoesNotWaitForServersThatDoNotAnswer) {
    OnlineGame game;
    game.Configure("configurations/LiveOpsServer");
    for (const char* request : {"GET /liveops/get-with-event-data", "GET /token/event/"})
        game.server.Next(request, {.never = true});
    const TestPlayer player;
    LiveOpsServices liveOps;
    bool isReady = false;
    liveOps.Initialize({liveOps, [&isReady] { isReady = true; }});
    game.services.scheduler.AdvanceTime(SplashTask::Patience / 2);
    EXPECT_TRUE(isReady);
}

}  // namespace
