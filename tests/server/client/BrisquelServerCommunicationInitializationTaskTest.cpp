/*
 * Checks how long the start of the game waits for the player's sign-up. The task tries again after
 * a failure, but it completes in the end and lets the game go on, whether the server fails, is
 * slow or cannot be reached.
 */
#include <gmock/gmock.h>

#include "server/client/BrisquelServerCommunicationInitializationTask.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/client/OnlineGame.h"

namespace {

struct BrisquelServerCommunicationInitializationTaskTest : testing::Test, Living {
    OnlineGame game;
    BrisquelServerCommunicationInitializationTask task;
    const std::string signup = "POST /token/player/signup/";

    // How often the game tried to sign up the player before it went on.
    std::size_t Tries() {
        int completed = 0;
        task.Execute({*this, [&completed] { ++completed; }}, {});
        game.RunUntil([&] { return completed > 0; });
        // Stepping on after the first completion would reveal a second one, and further tries in
        // these frames are counted too.
        for (int frame = 0; frame < 70; ++frame) game.Step();
        EXPECT_EQ(completed, 1);
        return game.server.Asked(signup).size();
    }
};

TEST_F(BrisquelServerCommunicationInitializationTaskTest, TriesToSignUpAtMostThreeTimes) {
    RecordedLog log;
    game.server.Next(signup, {.status = 500});
    // One try fails and the next succeeds. The server's count goes on over the restart below, so
    // the three tries there bring it to five.
    EXPECT_EQ(Tries(), 2u);
    EXPECT_THAT(log.Take(), testing::Contains("error: BrisquelJWTRequestHandler | Signup Failed. Response: 500"));
    game.services.store.DeleteAll();
    game.Start();
    game.server.Next(signup, {.status = 500, .times = 9});
    EXPECT_EQ(Tries(), 2u + 3u);
}

TEST_F(BrisquelServerCommunicationInitializationTaskTest, ContinuesWithoutASlowServerAndKeepsItsAnswer) {
    game.server.Next(signup, {.late = 60});
    EXPECT_EQ(Tries(), 1u);
    EXPECT_EQ(game.services.store.GetSecret("BRISQUEL_JWT_CREDENTIALS_STORAGE_KEY"), "");
    // The task has ended with nothing stored. Only now is the held answer released, and its
    // credentials must still be saved.
    game.server.MoveTime(60);
    game.RunUntil([this] { return !game.services.store.GetSecret("BRISQUEL_JWT_CREDENTIALS_STORAGE_KEY").empty(); });
}

TEST_F(BrisquelServerCommunicationInitializationTaskTest, FinishesAtOnceWhileOffline) {
    game.device.isOnline = false;
    bool isDone = false;
    task.Execute({*this, [&isDone] { isDone = true; }}, {});
    for (int frame = 0; frame < 4; ++frame) game.Step();
    EXPECT_TRUE(isDone);
}

}  // namespace
