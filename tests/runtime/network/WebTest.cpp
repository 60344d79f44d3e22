/*
 * Drives a Web client against a loopback server, with both sides advanced by hand from the test's
 * own loop. A test first sets the server's answer function, then sends a request, either through
 * Ask, which pumps until the callback has delivered an answer, or through web.Send, whose
 * WebExchange is polled until it stops running. The received requests stay readable in
 * server.requests, so the tests check both what went over the wire and what came back.
 */
#include <fmt/format.h>
#include <fstream>
#include <gmock/gmock.h>
#include <iterator>
#include <optional>
#include <unistd.h>

#include "runtime/network/Web.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/LoopbackServer.h"

namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;
using testing::Not;

// Builds a raw response whose Content-Length is taken from the body. Each extra header must bring
// its own line end, since the format adds just the blank line: Answer("200 OK", "5") gives
// "HTTP/1.1 200 OK\r\nContent-Length: 1\r\n\r\n5".
std::string Answer(std::string_view status, std::string_view body, std::string_view headers = {}) {
    return fmt::format("HTTP/1.1 {}\r\nContent-Length: {}\r\n{}\r\n{}", status, body.size(), headers, body);
}

// Receives answers as the owner of a callback. Being Living ties the callback to its lifetime,
// which the test with the destroyed owner relies on.
struct Asker : virtual Living {
    std::vector<WebAnswer> answers;
    void Take(const WebAnswer& answer) { answers.push_back(answer); }
};

struct WebTest : testing::Test {
    LoopbackServer server;
    Web web;
    Asker asker;

    // Turns the callback into a return value. The loop ends only with an answer, so the request
    // must be one that completes or fails by itself.
    WebAnswer Ask(WebRequest request) {
        asker.answers.clear();
        web.Send(std::move(request), {asker, &Asker::Take});
        // Send must not call back before it returns, even for a request that is refused outright;
        // callers may still be storing the exchange.
        EXPECT_TRUE(asker.answers.empty());
        while (asker.answers.empty()) Poll();
        return asker.answers.front();
    }
    // One turn for each side. Neither may be left out, or the other waits for bytes that don't
    // come.
    void Poll() {
        server.Poll();
        web.Poll();
    }
};

TEST_F(WebTest, SendsExactlyTheGivenRequest) {
    // The blanks around "none" are there to be trimmed, and the header is later looked up in lower
    // case.
    server.answer = [](const std::string&) { return Answer("404 Not Found", "no such coins", "X-Reason:  none \r\n"); };
    // The body contains a zero byte, so its length of 3 is given explicitly; a plain literal would
    // end after the brace.
    const WebAnswer answer = Ask({.url = server.Url("/coins?a=b"),
                                  .method = "POST",
                                  .headers = {{"Authorization", "Bearer x"}, {"X-Empty", ""}},
                                  .body = std::string("{\0}", 3)});
    const std::string& request = server.requests.at(0);
    EXPECT_THAT(request, testing::StartsWith("POST /coins?a=b HTTP/1.1\r\n"));
    EXPECT_THAT(request, HasSubstr("Authorization: Bearer x\r\n"));
    // An empty value is sent as an empty header, not dropped.
    EXPECT_THAT(request, HasSubstr("X-Empty:\r\n"));
    EXPECT_THAT(request, Not(HasSubstr("Content-Type")));
    // Seven bytes: four for the blank line that ends the headers, three for the body.
    EXPECT_THAT(request, testing::EndsWith(std::string("\r\n\r\n{\0}", 7)));
    // A 404 is a complete exchange, so there is no failure, yet the answer doesn't count as good.
    EXPECT_EQ(answer.failure, WebFailure::None);
    EXPECT_FALSE(answer.IsGood());
    EXPECT_EQ(answer.status, 404);
    EXPECT_EQ(answer.body, "no such coins");
    EXPECT_EQ(answer.Header("x-reason"), "none");
}

TEST_F(WebTest, FollowsRedirectsOnlyToWebAddresses) {
    std::string target;
    // Captures target by reference, so each later assignment changes where /start leads without a
    // new answer function.
    server.answer = [&](const std::string& request) {
        return request.starts_with("GET /start") ? Answer("302 Found", "moved", "Location: " + target + "\r\n")
                                                 : Answer("200 OK", "arrived");
    };
    target = "/end";
    EXPECT_EQ(Ask({.url = server.Url("/start")}).body, "arrived");
    // With no redirects allowed, the 302 itself becomes the answer instead of an error.
    EXPECT_EQ(Ask({.url = server.Url("/start"), .redirectLimit = 0}).status, 302);
    target = "file:///etc/hostname";
    EXPECT_EQ(Ask({.url = server.Url("/start")}).failure, WebFailure::Other);
    EXPECT_EQ(Ask({.url = "file:///etc/hostname"}).failure, WebFailure::Other);
    // The line break would smuggle a second header "C: d" into the request, so the whole request
    // is refused.
    EXPECT_EQ(Ask({.url = server.Url("/end"), .headers = {{"A", "b\r\nC: d"}}}).failure, WebFailure::Other);
}

TEST_F(WebTest, ReportsWhyARequestFailed) {
    // With an empty answer the client gets no bytes and waits until its 0.02 seconds are over.
    server.answer = [](const std::string&) { return ""; };
    EXPECT_EQ(Ask({.url = server.Url("/"), .timeout = 0.02f}).failure, WebFailure::TimedOut);
    EXPECT_EQ(Ask({.url = "http://127.0.0.1:1/"}).failure, WebFailure::Offline);
    // The top-level domain "invalid" is reserved and doesn't resolve.
    const WebAnswer unknown = Ask({.url = "http://nowhere.invalid/"});
    EXPECT_EQ(unknown.failure, WebFailure::UnknownHost);
    EXPECT_EQ(unknown.status, 0);
    EXPECT_FALSE(unknown.reason.empty());
    // Cutting the first four characters removes "http", which leaves the same host and port under
    // https, where the server speaks no TLS.
    const WebExchange unproven = web.Send({.url = "https" + server.Url("/").substr(4)});
    // Hanging up after each turn breaks the handshake. A host that can't prove who it is gets the
    // same failure as an unknown one.
    for (; unproven.IsRunning(); server.HangUp()) Poll();
    EXPECT_EQ(unproven.Answer().failure, WebFailure::UnknownHost) << unproven.Answer().reason;
}

// A first GET leaves an open connection behind for the POST to use. Repeating a POST could carry
// out its effect twice, so a break after sending must be reported instead.
TEST_F(WebTest, PostIsNotRepeatedAfterTheConnectionBreaks) {
    server.keepsConnections = true;
    server.answer = [](const std::string& request) { return request.starts_with("GET") ? Answer("200 OK", "5") : ""; };
    EXPECT_EQ(Ask({.url = server.Url("/coins")}).body, "5");
    const WebExchange gift = web.Send({.url = server.Url("/gift"), .method = "POST"});
    while (server.requests.size() < 2) Poll();
    // By now the server has read the POST but given no answer. A silent retry would raise the
    // count of requests to 3.
    server.HangUp();
    while (gift.IsRunning()) Poll();
    EXPECT_EQ(gift.Answer().failure, WebFailure::Other);
    EXPECT_EQ(server.requests.size(), 2u);
}

// The game does not poll while it is in the background.
TEST_F(WebTest, AnswerReceivedInTheBackgroundIsNotATimeout) {
    server.answer = [](const std::string&) { return Answer("200 OK", "ok"); };
    const WebExchange asked = web.Send({.url = server.Url("/"), .timeout = 0.5f});
    // Polls the client before the server and stops as soon as the request has arrived, so the
    // client gets no turn in which to read the answer.
    for (; server.requests.empty(); server.Poll()) web.Poll();
    // Sleeps 1.2 seconds, well past the limit of 0.5, while nothing is polled.
    usleep(1'200'000);
    while (asked.IsRunning()) Poll();
    EXPECT_EQ(asked.Answer().body, "ok") << asked.Answer().reason;
}

TEST_F(WebTest, FileIsReplacedOnlyByACompleteAnswer) {
    // The process id keeps test runs at the same time out of each other's folder.
    const fs::path folder = fs::temp_directory_path() / fmt::format("web-test-{}", getpid());
    // The test creates neither folder, so saving has to create both.
    const fs::path file = folder / "assets" / "picture";
    // Opens the file anew at each call, to see what is on disk at that moment.
    const auto content = [&] {
        std::ifstream stream(file);
        return std::string(std::istreambuf_iterator<char>(stream), {});
    };
    const std::string large(100'000, 'x');
    const WebRequest request{.url = server.Url("/"), .saveTo = file};

    server.answer = [&](const std::string&) { return Answer("200 OK", large); };
    const WebAnswer saved = Ask(request);
    EXPECT_TRUE(saved.IsGood());
    // A saved body goes to the file and is not kept in memory as well.
    EXPECT_TRUE(saved.body.empty());
    EXPECT_EQ(content(), large);

    // The body of an error answer is returned in memory, and the file keeps its content.
    server.answer = [&](const std::string&) { return Answer("500 Broken", "sorry"); };
    EXPECT_EQ(Ask(request).body, "sorry");
    // Announces 9 bytes but delivers 4, so the transfer is incomplete.
    server.answer = [&](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf"; };
    EXPECT_EQ(Ask(request).failure, WebFailure::Other);
    // Without a length, just the end of the connection marks the end of the body, so a broken
    // transfer would look like a complete one.
    server.answer = [&](const std::string&) { return "HTTP/1.0 200 OK\r\n\r\nhalf"; };
    EXPECT_EQ(Ask(request).failure, WebFailure::NotSaved) << "answer of unknown length is not saved";
    EXPECT_EQ(content(), large);

    // The single chunk of size 0 ends the body properly. The answer is empty but complete, and so
    // replaces the file.
    server.answer = [&](const std::string&) {
        return "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n0\r\n\r\n";
    };
    EXPECT_TRUE(Ask(request).IsGood());
    EXPECT_EQ(content(), "");
    // A regular file stands where a folder would be needed.
    EXPECT_EQ(Ask({.url = server.Url("/"), .saveTo = file / "below-a-file"}).failure, WebFailure::NotSaved);

    EXPECT_EQ(std::distance(fs::directory_iterator(file.parent_path()), {}), 1) << "no partial files are left over";
    fs::remove_all(folder);
}

TEST_F(WebTest, DropsAnswersAfterCancellingOrDestroyingTheOwner) {
    server.answer = [](const std::string&) { return Answer("200 OK", "ok"); };
    auto gone = std::make_unique<Asker>();
    const WebRequest request{.url = server.Url("/")};
    web.Send(request, {*gone, &Asker::Take});
    // The owner dies before the first poll, while its request is still under way.
    gone.reset();
    WebExchange cancelled = web.Send(request, {asker, &Asker::Take});
    // Has no callback; its end shows that the server has had time to answer.
    WebExchange unheard = web.Send(request);
    cancelled.Cancel();
    EXPECT_FALSE(cancelled.IsRunning());
    while (unheard.IsRunning() || server.requests.size() < 2) Poll();
    EXPECT_TRUE(asker.answers.empty());
}

TEST_F(WebTest, ExchangeKeepsItsAnswer) {
    server.answer = [](const std::string&) { return Answer("200 OK", "ok"); };
    const WebRequest request{.url = server.Url("/")};
    WebExchange asked = web.Send(request);
    // The condition can be asked repeatedly: it is false while the request runs and true once the
    // answer is there.
    const Until answered = asked.Answered();
    EXPECT_FALSE(answered.condition());
    EXPECT_FALSE(asked.Answer().IsGood());
    while (!answered.condition()) Poll();
    EXPECT_EQ(asked.Answer().body, "ok");

    auto closing = std::make_unique<Web>();
    asked = closing->Send(request);
    // Destroying the Web ends its exchanges, but a WebExchange may outlive it and still be asked.
    closing.reset();
    EXPECT_FALSE(asked.IsRunning());
    EXPECT_FALSE(asked.Answer().IsGood());
}

TEST_F(WebTest, CallbackMaySendCancelAndThrow) {
    server.answer = [](const std::string&) { return Answer("200 OK", "ok"); };
    const WebRequest request{.url = server.Url("/")};
    const WebRequest refused{.url = server.Url("/"), .headers = {{"line", "\n"}}};  // fails in the next Poll
    // Captured by reference below and assigned after the first Send, which works because callbacks
    // wait for a Poll.
    WebExchange other;
    web.Send(refused, {asker, [&](const WebAnswer&) {
                           other.Cancel();
                           web.Send(request, {asker, &Asker::Take});
                           throw std::runtime_error("no use for it");
                       }});
    other = web.Send(refused, {asker, &Asker::Take});
    ExpectError("no use for it");
    while (asker.answers.empty()) Poll();
    // Had the cancelled request still reported, its failure would have come first here, before the
    // good answer to the request sent from the callback.
    EXPECT_TRUE(asker.answers.at(0).IsGood());
    EXPECT_FALSE(other.IsRunning());
}

}  // namespace
