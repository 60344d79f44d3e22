#include <arpa/inet.h>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <nlohmann/json.hpp>
#include <sys/socket.h>
#include <unistd.h>

#include "kit/Json.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/server/GameServer.h"

namespace {

using testing::IsEmpty;

struct Reply {
    int status = 0;
    std::string text = {};
    Json body = {};
};

// Sends the requests of the game as plain text.
struct GameServerTest : testing::Test {
    GameServer server;
    std::string access;

    // Sends a request and waits until the server has received it. Returns the connection on which the answer will come.
    int Send(const std::string& request, const std::string& body, const std::string& headers) {
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        address.sin_port = htons(ToNumber<std::uint16_t>(Split(server.Url(""), ":").back()).value());
        EXPECT_EQ(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        const std::string length = body.empty() ? "" : fmt::format("Content-Length: {}\r\n", body.size());
        const std::string text = fmt::format("{} HTTP/1.1\r\nHost: here\r\n{}{}\r\n{}", request, headers, length, body);
        EXPECT_EQ(send(line, text.data(), text.size(), 0), ssize_t(text.size()));
        for (const std::size_t before = server.requests.size(); server.requests.size() == before;) server.Poll();
        return line;
    }
    static bool IsAnswered(int line) {
        char first;
        return recv(line, &first, 1, MSG_DONTWAIT | MSG_PEEK) >= 0;
    }
    Reply Receive(int line) {
        std::string text;
        char data[4096];
        for (ssize_t size; (size = recv(line, data, sizeof data, MSG_DONTWAIT)) != 0; server.Poll())
            if (size > 0) text.append(data, std::size_t(size));
        close(line);
        Reply reply{ToNumber<int>(text.substr(9, 3)).value(), text.substr(text.find("\r\n\r\n") + 4)};
        ParseJson(reply.text, reply.body);
        return reply;
    }

    Reply Token(const std::string& request, const std::string& body = {}) {
        std::string headers = "Accept-Language: fa\r\n";
        if (!access.empty()) headers += "Authorization: Bearer " + access + "\r\n";
        if (!body.empty()) headers += "Content-Type: application/json\r\n";
        return Receive(Send(request, body, headers));
    }
    Reply LiveEvents(const std::string& request, const std::string& body = {}) {
        return Receive(Send(request, body,
                            "env: prod\r\ngamePackageName: zoror\r\nmarketName: Myket\r\n"
                            "content-type: application/json\r\n"));
    }
    Reply Cloud(const std::string& request, const std::string& body = {}) {
        return Receive(Send(
            request, body,
            "Content-type: application/json\r\n" + (access.empty() ? "" : "Authorization: Bearer " + access + "\r\n")));
    }
    Json SignUp(const std::string& globalId) {
        access.clear();
        const std::string body = fmt::format(R"({{"device_id": "{}", "client_version": 257}})", globalId);
        const Json answer = Token("POST /token/player/signup/", body).body;
        access = answer["credentials"]["access"];
        return answer;
    }
};

TEST_F(GameServerTest, ExpiredTokensAreRenewedOrReplaced) {
    const Json account = SignUp("anna");
    const std::string refresh = JsonText({{"refresh", account["credentials"]["refresh"]}});
    EXPECT_EQ(Token("GET /token/player/info/").body["profile_name"], "anna");

    server.ExpireAccessTokens();
    EXPECT_EQ(Token("GET /token/player/info/").status, 401);
    access.clear();
    access = Token("POST /token/player/token/refresh/", refresh).body["credentials"]["access"];
    EXPECT_EQ(Token("POST /token/player/update/", R"({"profile_name": "Anna"})").body["profile_name"], "Anna");

    server.ExpireRefreshTokens();
    access.clear();
    EXPECT_EQ(Token("POST /token/player/token/refresh/", refresh).status, 403);
    const std::string login = JsonText({{"zelvane_id", account["login_info"]["username"]},
                                        {"password", account["login_info"]["password"]},
                                        {"device_id", "restored"},
                                        {"client_version", 257}});
    access = Token("POST /token/player/signin/", login).body["credentials"]["access"];
    EXPECT_EQ(Token("GET /token/player/info/").body["profile_name"], "Anna");
}

TEST_F(GameServerTest, EventStagesOfBothApisFollowTheClock) {
    const std::int64_t start = server.time + 100;
    server.AddEvent({.api = gameserver::Event::Api::Older,
                     .id = "12",
                     .repetition = "r-1",
                     .preActiveStart = server.time,
                     .start = start,
                     .end = start + 100,
                     .ownKeys = R"({"seasonPassType": 1})"});
    server.AddEvent({.id = "archery", .repetition = "r-2", .start = start, .end = start + 100});
    SignUp("anna");
    const std::string stages = "userEventStages=TERMINATED,FINISHED,ACTIVE,PRE_ACTIVE";
    const std::string older = "GET /liveops/get-with-event-data?globalUniqueId=anna&" + stages;
    const std::string newer = "GET /token/event/?client_version=257";

    const Json offered = LiveEvents(older).body["data"];
    EXPECT_EQ(offered["eventInfos"]["JOINABLE"][0]["versionMetaData"]["1-999999"]["seasonPassType"], 1);
    EXPECT_THAT(offered["userEventInfo"]["userEventData"], IsEmpty());
    EXPECT_THAT(Token(newer).body["events"], IsEmpty()) << "event is not listed before its time";

    server.MoveTime(100);
    const Json joined = LiveEvents("POST /liveops/join?" + stages,
                                   R"({"globalUniqueId": "anna", "userEventJoinData": [{"eventId": "12"}]})")
                            .body["data"];
    EXPECT_EQ(joined["userEventInfo"]["userEventData"][0]["userEventStage"], "ACTIVE");
    EXPECT_EQ(joined["eventInfos"]["ACTIVE"][0]["id"], "12");
    EXPECT_FALSE(joined["eventInfos"]["ACTIVE"][0].contains("eventRepetitionUuId"))
        << "joined event has its repetition id only in the player's data";
    EXPECT_EQ(Token("POST /token/event/join/?client_version=257", R"({"repetition_uuid": ["r-2"]})")
                  .body["events"][0]["join_status"],
              1);
    EXPECT_EQ(Token("POST /token/player_event/season_pass/", R"({"season_pass_id": "r-1"})").status, 200);
    EXPECT_EQ(server.FindEvent("r-1")->passedBy.front(), &server.Player("anna"));
    EXPECT_EQ(Token("GET /token/player_event/season_pass/participants/?season_pass_id=r-1").text,
              R"({"participants_number":1})");

    const std::string score = "POST /token/player_event/leaderboard/update_score/?client_version=257";
    Token(score, R"({"repetition_uuid": "r-2", "player_score": 3})");
    EXPECT_EQ(Token(score, R"({"repetition_uuid": "r-2", "player_score": 4})").body["score"], 7);
    EXPECT_EQ(Token("GET /token/player_event/r-2/leaderboard/?client_version=257").body["player_rank_data"][0]["rank"],
              1);

    const std::string claim = "POST /token/event/leaderboard/claim/?client_version=257";
    EXPECT_EQ(Token(claim, R"({"repetition_uuid": "r-2"})").status, 403);
    server.MoveTime(100);
    EXPECT_EQ(LiveEvents(older).body["data"]["userEventInfo"]["userEventData"][0]["userEventStage"], "FINISHED");
    EXPECT_EQ(LiveEvents("POST /liveops/claim-and-close",
                         R"({"eventId": "12", "globalUniqueId": "anna", "eventReputationUuId": "r-1"})")
                  .text,
              R"({"msg":"ok"})");
    EXPECT_EQ(Token(claim, R"({"repetition_uuid": "r-2"})").status, 200);
    EXPECT_THAT(LiveEvents(older).body["data"]["userEventInfo"]["userEventData"], IsEmpty());
    EXPECT_THAT(Token(newer).body["events"], IsEmpty());
}

TEST_F(GameServerTest, FarmSellsTicketsAndListsInvitedFriends) {
    gameserver::Event& farm =
        server.AddEvent({.id = "farm", .repetition = "r-1", .ownKeys = R"({"prizes": [{"key": 4}]})"});
    SignUp("anna");
    farm.participants[&server.Player("anna")] = {};
    gameserver::Player& ben = server.Player("ben");
    ben.invitedBy = &server.Player("anna");
    ben.hasPaid = true;
    const Json invited = Token("GET /token/player_event/r-1/referrals/").body["friends"];
    ASSERT_EQ(invited.size(), 1u);
    EXPECT_EQ(invited[0]["username"], "ben");
    EXPECT_EQ(invited[0]["converted"], true);

    const std::string buy = "POST /token/player_event/ticket/purchase/";
    EXPECT_EQ(Token(buy, R"({"repetition_uuid": "r-1", "key": 5})").status, 404);
    const Json ticket = Token(buy, R"({"repetition_uuid": "r-1", "key": 4})").body["ticket"];
    EXPECT_EQ(Token("GET /token/player_event/r-1/ticket/list/").body["tickets"], Json::array({ticket}));
    server.MoveTime(7 * 24 * 3600);
    EXPECT_EQ(Token(buy, R"({"repetition_uuid": "r-1", "key": 4})").status, 403) << "no ticket is sold after the event";
}

TEST_F(GameServerTest, TeamMembersRequestAndDonateLives) {
    server.AddTeam("Roses", {"anna", "ben"});
    SignUp("ben");
    const std::string ben = access;
    SignUp("anna");
    const std::string anna = access;
    EXPECT_EQ(Token("POST /token/player/heart/request/").status, 200);
    EXPECT_EQ(Token("POST /token/player/heart/request/").status, 403) << "second request for lives comes too early";

    access = ben;
    const Json request = Token("GET /token/chat/").body["chats"][0];
    EXPECT_EQ(request["type"], "LifeRequest");
    const std::string asker = JsonText({{"player_id", request["owner"]["id"]}});
    EXPECT_EQ(Token("POST /token/player/heart/donate/", asker).status, 200);
    EXPECT_EQ(Token("POST /token/player/heart/donate/", asker).status, 403) << "life cannot be given twice";
    EXPECT_EQ(Token("GET /token/chat/").body["chats"][0]["owner"]["donation_count"], 1);

    access = anna;
    const Json bucket = Token("GET /token/player/heart/inbox/").body["inbox_donated_hearts"]["buckets"][0];
    EXPECT_EQ(bucket["donors"][0]["profile_name"], "ben");
    const std::string taken = JsonText({{"inbox_id", bucket["bucket_id"]}, {"help_numbers", 1}});
    EXPECT_THAT(Token("POST /token/player/heart/consume/", taken).body["inbox_donated_hearts"]["buckets"], IsEmpty());
    EXPECT_EQ(Token("POST /token/player/heart/consume/", taken).status, 403);
}

TEST_F(GameServerTest, SaveIsRestoredByItsCode) {
    const Json first = Cloud("POST /cloud/api/player/signup/", R"({"device_id": "old phone"})").body;
    access = first["credentials"]["access"];
    Cloud(fmt::format("POST /cloud/api/player/{}/update/", first["id"].get<int>()), R"({"save_data": "{\"a\": 1}"})");
    access.clear();
    const Json second = Cloud("POST /cloud/api/player/signup/", R"({"device_id": "new phone"})").body;
    access = second["credentials"]["access"];

    server.ExpireAccessTokens();
    const std::string restore =
        "GET /cloud/api/player/restore/?key=" + first["login_info"]["password"].get<std::string>();
    EXPECT_EQ(Cloud(restore).body["code"], "token_not_valid");
    access.clear();
    access = Cloud("POST /cloud/api/player/token/refresh/", JsonText({{"refresh", second["credentials"]["refresh"]}}))
                 .body["credentials"]["access"];
    const Json restored = Cloud(restore).body;
    EXPECT_EQ(restored["id"], first["id"]);
    EXPECT_EQ(restored["save_data"], R"({"a": 1})");
    access = restored["credentials"]["access"];
    EXPECT_EQ(Cloud(fmt::format("POST /cloud/api/player/{}/update/", first["id"].get<int>()), R"({"auth_data": "{}"})")
                  .status,
              200);
}

TEST_F(GameServerTest, GivesScriptedAnswersAndReportsInvalidRequests) {
    server.AddTeam("Roses", {"anna"});
    SignUp("anna");
    const std::string chat = "POST /token/chat/";
    const std::string hello = R"({"message": "hello"})";
    server.Next(chat, {.status = 500, .body = "<html>"});
    server.Next(chat, {.body = "null"});
    server.Next(chat, {.without = "/chats/0/owner"});
    server.Next(chat, {.late = 3});
    server.Next(chat, {.never = true});
    const auto lines = [&] { return server.teams.front().chat.size(); };
    const std::size_t before = lines();

    const Reply refused = Token(chat, hello);
    EXPECT_EQ(refused.status, 500);
    EXPECT_EQ(refused.text, "<html>");
    EXPECT_EQ(lines(), before);
    EXPECT_EQ(Token(chat, hello).text, "null");
    const Json shortened = Token(chat, hello).body["chats"][0];
    EXPECT_EQ(shortened["message"], "hello");
    EXPECT_FALSE(shortened.contains("owner"));
    EXPECT_EQ(lines(), before + 2) << "server carries out requests with scripted answers";

    const std::string headers =
        "Accept-Language: fa\r\nContent-Type: application/json\r\nAuthorization: Bearer " + access + "\r\n";
    const int late = Send(chat, hello, headers);
    EXPECT_FALSE(IsAnswered(late));
    server.MoveTime(3);
    EXPECT_EQ(Receive(late).body["chats"].size(), before + 3);
    const int lost = Send(chat, hello, headers);
    EXPECT_FALSE(IsAnswered(lost));
    close(lost);
    EXPECT_EQ(lines(), before + 4);
    EXPECT_EQ(server.Asked(chat).size(), 5u);
    EXPECT_EQ(server.requests.back().body, hello);

    ExpectError(R"(The body must be {"message": text})");
    EXPECT_EQ(Token(chat, R"({"text": "hello"})").status, 400);
    ExpectError("There is no such request");
    EXPECT_EQ(Token("GET /token/chats/").status, 404);
}

}  // namespace
