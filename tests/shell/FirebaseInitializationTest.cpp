/*
 * Runs the task under three conditions that build on each other, counts completions in one shared
 * counter, and moves the scheduler's time by hand instead of really waiting.
 */
#include "server/ServerConfigManager.h"
#include "shell/FirebaseInitializationTask.h"
#include "tests/support/shell/GameStage.h"

namespace {

TEST(FirebaseInitializationTest, WaitsFiveSecondsOnlyForPushMessages) {
    MemoryStore store;
    GameStageServices services(store);
    TimeScheduler& scheduler = ServiceLocator::Find<TimeScheduler>();
    int completed = 0;
    const auto start = [&] {
        auto task = std::make_unique<FirebaseInitializationTask>();
        task->Execute({scheduler, [&completed] { ++completed; }}, {});
        return task;
    };
    start();
    EXPECT_EQ(completed, 1) << "start does not wait when the server wants no push messages";
    ServiceLocator::Find<ServerConfigManager>().Take(R"({"config": {"ShouldActivateFirebase": true}})");
    start();
    EXPECT_EQ(completed, 2) << "start does not wait when the device has no push messages";

    services.device.hasPushMessages = true;
    // This task is kept, as it must live while time advances; the two before were destroyed at
    // once, having completed within Execute. The steps add up to 5.1 seconds, just past the limit.
    const auto task = start();
    ASSERT_TRUE(services.device.push);
    EXPECT_EQ(services.device.push->topic, "/topics/GooglePlay");
    scheduler.AdvanceTime(4.9f);
    EXPECT_EQ(completed, 2);
    scheduler.AdvanceTime(0.2f);
    EXPECT_EQ(completed, 3);
}

}  // namespace
