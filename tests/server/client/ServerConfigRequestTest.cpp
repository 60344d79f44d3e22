/*
 * Checks how answers about configuration and time change the client's state, with the real request
 * code talking to a scripted game server. A test queues a scripted answer, starts a request
 * through a member pointer and runs the game until the callback has been told a status. It then
 * compares the client's configuration and clock with what the server holds. Answers arrive only
 * while the game runs, so a script must be queued before its request is started.
 */
#include <gtest/gtest.h>

#include "server/client/ServerConfigRequest.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

struct ServerConfigRequestTest : testing::Test, Living {
    OnlineGame game;

    // The member pointer lets one helper start either kind of request. The callback writes to a
    // local by reference, so the method must not return before the callback has run; waiting for a
    // non-empty result ensures that. An empty status would never end the wait.
    std::string Asked(void (ServerConfigRequest::*request)(Delegate<const std::string&>)) {
        std::string result;
        ((*game.lines->configRequest).*request)({*this, [&result](const std::string& told) { result = told; }});
        EXPECT_EQ(result, "") << "result is not reported within the call";
        game.RunUntil([&] { return !result.empty(); });
        return result;
    }
};

TEST_F(ServerConfigRequestTest, InvalidAnswersChangeNothing) {
    struct Case {
        GameServer::Script script;
        std::string result;
    };
    // A body that can't be used still ends in "OK", so callers can't take that status as proof of
    // new data; of these cases only the HTTP error gives "Failed".
    const Case cases[] = {
        {{.body = "<html>"}, "OK"},
        {{.body = R"({"msg": "error", "data": {"config": {}, "serverTimeUtc": 5}})"}, "OK"},
        {{.body = R"({"msg": "ok", "data": {}})"}, "OK"},
        {{.body = R"({"msg": "ok"})"}, "OK"},
        {{.status = 500}, "Failed"},
    };
    for (const auto& [path, request] : {std::pair("POST /game/info", &ServerConfigRequest::CheckForUpdate),
                                        std::pair("POST /game/time", &ServerConfigRequest::UpdateServerTime)})
        for (const Case& one : cases) {
            game.server.Next(path, one.script);
            // Only the last case sets a status. The error it logs has to be announced before the
            // request is made.
            if (one.script.status) ExpectError("ResponseCode: 500");
            EXPECT_EQ(Asked(request), one.result) << path << one.script.body;
            EXPECT_FALSE(game.lines->config->IsFresh());
            EXPECT_FALSE(game.lines->time->IsTimeSyncedWithServer());
        }
    game.device.isOnline = false;
    // Being offline is reported like an unusable answer, not as "Failed".
    EXPECT_EQ(Asked(&ServerConfigRequest::CheckForUpdate), "OK");
}

TEST_F(ServerConfigRequestTest, AnswerDelayedInTheBackgroundDoesNotSetTheClock) {
    game.lines->cohorts->SetAssignedCohortID("Offline_1");
    std::int64_t latest = 0;
    const auto watch = [&] {
        if (!game.lines->time->IsTimeSyncedWithServer()) return;
        const std::int64_t now = game.lines->time->GetCurrentServerUnixTime();
        EXPECT_GE(now, latest) << "the server's time never goes back";
        latest = now;
    };
    const Connection watching = game.lines->time->OnTimeSyncWithServerStateChanged.Connect(*this, watch);
    // With -1 the phone's clock drops 3600 seconds while the server's gains 3600, so a time worked
    // out from the phone's clock across the wait would be 7200 seconds off.
    for (const int hours : {1, -1})  // on the phone's clock, which may have been set back meanwhile
        for (const auto& [path, request] : {std::pair("POST /game/time", &ServerConfigRequest::UpdateServerTime),
                                            std::pair("POST /game/info", &ServerConfigRequest::CheckForUpdate)}) {
            // Earlier rounds have already asked this path, so the wait below looks for one request
            // more than before. The clocks then move while that request is under way.
            const std::size_t before = game.server.Asked(path).size();
            game.server.Next(path, {.late = 3600});
            bool isTold = false;
            ((*game.lines->configRequest).*request)({*this, [&isTold](const std::string&) { isTold = true; }});
            game.RunUntil([&] { return game.server.Asked(path).size() > before; });
            game.services.clock.Pass(std::chrono::hours(hours));
            game.server.MoveTime(3600);
            game.RunUntil([&isTold] { return isTold; });
            EXPECT_EQ(game.lines->time->GetCurrentServerUnixTime(), game.server.time) << path << ", " << hours;
        }
}

TEST_F(ServerConfigRequestTest, FollowsAGameServerThatMoves) {
    GameServer newServer;
    URLs urls = game.lines->urls->CurrentUrls();
    urls.QuillmarkServer = newServer.Url("/game");
    game.lines->urls->SetCurrentUrls(urls);
    game.lines->configRequest->CheckForUpdate({});
    game.RunUntil([&newServer] {
        // The game knows the second server only by its address, so the condition itself has to
        // poll it.
        newServer.Poll();
        return newServer.Asked("POST /game/info").size() == 1;
    });
}

TEST_F(ServerConfigRequestTest, UsesTheTimeOfAnAnswerWithAnInvalidField) {
    game.server.Next("POST /game/time", {.body = R"({"msg": "ok", "data": {"serverTimeUtc": 1760000060, "test": 0}})"});
    Asked(&ServerConfigRequest::UpdateServerTime);
    EXPECT_EQ(game.lines->time->GetCurrentServerUnixTime(), 1760000060);
}

TEST_F(ServerConfigRequestTest, SyncsTheTimeWithoutLoadingTheConfiguration) {
    bool isDone = false;
    game.lines->time->TrySyncTimeWithServer({*this, [&isDone] { isDone = true; }});
    game.RunUntil([&] { return isDone; });
    EXPECT_EQ(game.lines->time->GetCurrentServerUnixTime(), game.server.time);
    // Syncing the time also records the login time, taken from the server's clock and not the
    // phone's.
    EXPECT_EQ(game.lines->userProfile->GetLastLoginTime(), game.server.time);
    EXPECT_FALSE(game.lines->config->IsFresh());
}

}  // namespace
