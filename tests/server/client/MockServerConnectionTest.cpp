/*
 * Drives a mock connection, configured from JSON, next to the test game server: requests that
 * match an active entry are answered from that entry within the call, and the remaining one goes
 * to the server and is answered while the game runs.
 */
#include <gtest/gtest.h>

#include "server/client/MockServerConnection.h"
#include "tests/support/client/OnlineGame.h"

namespace {

TEST(MockServerConnectionTest, AnswersListedRequestsAndForwardsTheRest) {
    OnlineGame game;
    game.services.assets.texts["mock"] = R"({"$type": "MockServerConnectionConfigurer", "requestEntries": [
        {"url": "/time", "isActive": false, "successMessage": "inactive"},
        {"url": "/info", "isActive": true, "successMessage": "first"},
        {"url": "info", "isActive": true, "successMessage": "second"},
        {"url": "/gift", "isActive": true, "shouldFaild": true, "failureMessage": "none"}]})";
    game.Configure("mock");
    MockServerConnection connection;
    std::string outcome;
    const auto ask = [&](const std::string& path) {
        // Without this, a request that is not answered within the call would return the outcome of
        // the one before it.
        outcome.clear();
        connection.Request({.requestType = HTTPRequestType::POST,
                            .url = game.server.Url("/game" + path),
                            .body = "aa",
                            .headers = {{"Content-Type", "application/json"}}},
                           {connection, [&](const std::string& text) { outcome = "success: " + text; }},
                           {connection, [&](const std::string& text) { outcome = "failure: " + text; }});
        return outcome;
    };
    // Two active entries could serve this path, "/info" and "info"; the earlier in the list wins.
    EXPECT_EQ(ask("/info"), "success: first");
    EXPECT_EQ(ask("/gift"), "failure: none");
    // The entry for this path is inactive, so its message is not used and nothing is told until
    // the server replies.
    EXPECT_EQ(ask("/time"), "");
    game.RunUntil([&] { return !outcome.empty(); });
    EXPECT_EQ(game.server.Asked("POST /game/time").size(), 1u);
}

}  // namespace
