/*
 * Starts the game against a staged game server and checks which requests it sends until the splash
 * tasks are complete. The store and the server belong to the fixture, while the services and the
 * stage are built anew for each start, so a second start acts like a relaunch on the same device.
 * The server answers when it is polled, which a connection to the device step does on each frame.
 */
#include <gmock/gmock.h>

#include "tests/support/server/GameServer.h"
#include "tests/support/shell/GameStage.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct OnlineStartTest : testing::Test {
    MemoryStore store;
    GameServer server;

    // The address goes into the store before any start, because the services are built from that
    // store.
    OnlineStartTest() { store.SetString("GAME_SERVER_URLS", server.AddressList()); }

    // Starts the game up to its first screen. Returns the requests that it has sent by then.
    std::vector<std::string> Start(int maxFrames = 600) {
        GameStageServices services(store);
        Stage stage;
        services.startUp->Drive(stage.GetRuntime());
        // The connection is held in a local so that polling lasts through the loop below.
        const Connection polling = stage.GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
        SplashTaskChain& tasks = *services.startUp->splashTasks;
        tasks.Execute({}, {});
        // Stops at the frame limit if the tasks hang, and the check after the loop then reports
        // it.
        for (int frame = 0; frame < maxFrames && !tasks.IsCompleted(); ++frame) stage.Step();
        EXPECT_TRUE(tasks.IsCompleted());
        std::vector<std::string> names;
        // Taking the list out leaves the server with an empty one, so the next start returns just
        // its own requests.
        for (const gameserver::Request& request : std::exchange(server.requests, {})) {
            // Cloud and referral requests are left out because the splash does not wait for them,
            // and their timing would make the list vary.
            const bool isWaitedFor =
                !request.address.starts_with("/cloud/") && !request.address.starts_with("/token/referral/");
            if (isWaitedFor) names.push_back(request.Name());
        }
        return names;
    }
};

// The first start signs up and the second signs in with what the store kept, so the server still
// knows one player.
TEST_F(OnlineStartTest, SecondStartSignsInTheSamePlayer) {
    for (const char* first : {"POST /token/player/signup/", "POST /token/player/signin/"})
        EXPECT_THAT(Start(),
                    ElementsAre(first, "POST /game/info", "GET /liveops/get-with-event-data", "GET /token/event/"));
    EXPECT_EQ(server.players.size(), 1u);
}

// Runs its own loop instead of Start(), which ends with the splash tasks, while this sign-in may
// finish later.
TEST_F(OnlineStartTest, CloudSaveSignsInInTheBackground) {
    GameStageServices services(store);
    Stage stage;
    services.startUp->Drive(stage.GetRuntime());
    const Connection polling = stage.GetRuntime().DeviceStep.Connect(server, &GameServer::Poll);
    services.startUp->splashTasks->Execute({}, {});
    // Has() comes first because the service may not be registered yet in the early frames.
    const auto isSignedIn = [] {
        return ServiceLocator::Has<CloudSaveService>() &&
               ServiceLocator::Find<CloudSaveService>().Status() == AuthenticationStatus::Successful;
    };
    for (int frame = 0; frame < 5000 && !isSignedIn(); ++frame) stage.Step();
    EXPECT_TRUE(isSignedIn());
}

TEST_F(OnlineStartTest, StartsAtOnceWithoutServers) {
    // Removes the server address that the fixture has saved. Without it the splash must complete
    // within 12 frames and send nothing.
    store.DeleteAll();
    EXPECT_THAT(Start(12), IsEmpty());
}

}  // namespace
