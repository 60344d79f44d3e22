/*
 * Sends real HTTP requests through the game's connection to a local server and checks both the
 * bytes that arrive and the text that the callbacks receive. The raw answer is a field that tests
 * replace between requests, so broken and missing answers can be played as easily as good ones.
 * Client and server share one thread, so the helper has to poll the server while the game runs.
 */
#include <gmock/gmock.h>

#include "server/client/VornhalWebRequestServerConnection.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

struct VornhalWebRequestServerConnectionTest : testing::Test, Living {
    OnlineGame game;
    LoopbackServer server;
    std::string answer = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\nhi";

    std::string Asked(HTTPRequest request) {
        // The answer is read when a request arrives, so a test only has to change the field before
        // asking.
        server.answer = [this](const std::string&) { return answer; };
        // Tests give just a path. The request is taken by value, so completing its address leaves
        // the caller's copy alone.
        request.url = server.Url(request.url);
        std::string outcome;
        game.lines->connection->Request(request,
                                        {*this, [&outcome](const std::string& text) { outcome = "success: " + text; }},
                                        {*this, [&outcome](const std::string& text) { outcome = "failure: " + text; }});
        game.RunUntil([&] {
            server.Poll();
            return !outcome.empty();
        });
        return outcome;
    }
};

TEST_F(VornhalWebRequestServerConnectionTest, SendsExactlyTheGivenRequest) {
    EXPECT_EQ(Asked({.url = "/a", .body = "unsent", .parameters = {{"b", "1 &ی"}, {"a", "2"}}}), "success: hi");
    // Parameters keep their given order, b before a. The space becomes %20, the ampersand %26, and
    // the Persian letter its two UTF-8 bytes, %DB%8C.
    EXPECT_THAT(server.requests.back(), StartsWith("GET /a?b=1%20%26%DB%8C&a=2 "));
    EXPECT_EQ(Asked({.url = "/b"}), "success: hi");
    EXPECT_THAT(server.requests.back(), StartsWith("GET /b "));

    Asked(
        {.requestType = HTTPRequestType::POST, .url = "/c", .body = "aa", .headers = {{"Content-Type", "text/plain"}}});
    EXPECT_THAT(server.requests.back(), StartsWith("POST /c "));
    EXPECT_THAT(server.requests.back(), HasSubstr("Content-Type: text/plain\r\n"));
    // The body follows the blank line that ends the headers, with nothing after it.
    EXPECT_THAT(server.requests.back(), EndsWith("\r\n\r\naa"));
}

TEST_F(VornhalWebRequestServerConnectionTest, ReportsEveryFailureAsText) {
    RecordedLog log;
    answer = "HTTP/1.1 500 No\r\nContent-Length: 5\r\nConnection: close\r\n\r\nerror";
    // For an HTTP error the failure text is the body of the answer, not its status.
    EXPECT_EQ(Asked({.url = "/a?secret=1"}), "failure: error");
    // Query parameters may hold private values, so they must stay out of the log.
    for (const std::string& line : log.Take()) EXPECT_THAT(line, testing::Not(HasSubstr("secret")));

    answer = "HTTP/1.1 200 OK\r\nContent-Type: text/html\r\nContent-Length: 6\r\nConnection: close\r\n\r\n<html>";
    EXPECT_EQ(Asked({.url = "/a"}), "failure: Timeout") << "captive portal page counts as a timeout";
    // The header promises 9 bytes but only the 4 of "half" arrive.
    answer = "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf";
    EXPECT_EQ(Asked({.url = "/a"}), "failure: Timeout") << "incomplete answer counts as a timeout";

    answer = "";
    const std::string late = Asked({.url = "/a", .timeOut = 0.5f});
    EXPECT_EQ(late, "failure: Timeout");
    // The limit of half a second appears in the log as 1.
    EXPECT_THAT(log.Take().back(), EndsWith("/a | TimeoutDuration: 1"));
    // Callers can recognise a timeout by its text, so the failure text and this check must agree.
    EXPECT_TRUE(game.lines->connection->IsTimeOut("Timeout"));
}

}  // namespace
