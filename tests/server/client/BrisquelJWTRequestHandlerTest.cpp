/*
 * Runs the request handler inside a game against a scripted server and checks which requests
 * arrive, in which order, and what the caller is told. A request needs credentials: the player
 * signs up or signs in, a 401 leads to a token refresh, and a refused refresh leads to a new
 * sign-in before the request is repeated. Restoring a save changes the player's id, and no request
 * or late answer may cross from one player to the other. Answers come while RunUntil steps the
 * game, not within the call that asks.
 */
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/ValueType.h"
#include "server/client/BrisquelJWTRequestHandler.h"
#include "server/client/DeleteAccountRequest.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/LoopbackServer.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

struct ProfileName {
    std::string name;

    void Describe(Fields& field) { field("profile_name", name); }
};

// Records the outcome of each request in one word, in order: the player's name, "none" without a body, or the failure.
struct BrisquelJWTRequestHandlerTest : testing::Test, Living {
    OnlineGame game;
    std::vector<std::string> outcomes;

    BrisquelJWTRequestHandler& Handler() { return game.lines->communication->ServerRequestHandler(); }
    // Success and failure each add one entry to outcomes, a failure as status and message, such as
    // "401 Again", so the number of entries tells how many requests are done.
    void Ask() {
        Handler().SendRequest<ProfileName>(
            BrisquelJWTRequest("player/update/", "POST", ProfileName{"Anna"}),
            {*this, [this](Ptr<const ProfileName> body) { outcomes.push_back(body ? body->name : "none"); }},
            {*this, [this](const BrisquelJWTFailureResponse& failure) {
                 outcomes.push_back(std::to_string(failure.statusCode) + " " + failure.message);
             }});
    }
    // Waits for one entry more than before and returns the last one, so no earlier request may
    // still be pending, or its outcome could be taken for this one's.
    std::string Asked() {
        const std::size_t before = outcomes.size();
        Ask();
        EXPECT_EQ(outcomes.size(), before) << "request is not answered within the call";
        game.RunUntil([&] { return outcomes.size() > before; });
        return outcomes.back();
    }
    // Asks to delete the account behind a captive portal, which answers every request with its own page.
    HttpResponse<> DeleteAccountBehindPortal(const std::string& status) {
        LoopbackServer network;
        network.answer = [&status](const std::string&) {
            return "HTTP/1.1 " + status +
                   "\r\nContent-Type: text/html; charset=utf-8\r\nContent-Length: 6\r\n\r\n<html>";
        };
        // The handler is pointed at the portal for this one request and must get its own address
        // back before the return, since the portal is gone with this method's locals.
        const std::string server = std::exchange(Handler().baseURI, network.Url("/"));
        std::optional<HttpResponse<>> response;
        Handler().Send(DeleteAccountRequest(), {*this, [&](const HttpResponse<>& answer) { response = answer; }});
        game.RunUntil([&] {
            network.Poll();
            return response.has_value();
        });
        Handler().baseURI = server;
        return *response;
    }
    // Takes the list away from the server, so each call gives only what came since the last one,
    // and a bare call discards it. The name is cut after "/token/", which has 7 characters: "POST
    // /token/player/signup/" becomes "player/signup/".
    std::vector<std::string> Requests() {
        std::vector<std::string> names;
        for (const gameserver::Request& request : std::exchange(game.server.requests, {}))
            names.push_back(request.Name().substr(request.Name().find("/token/") + 7));
        return names;
    }
};

TEST_F(BrisquelJWTRequestHandlerTest, PlayerSignsUpOnceAndKeepsTheAccount) {
    // The second request is made while the first still waits for the sign-up, and both must share
    // that one sign-up.
    Ask();
    Ask();
    game.RunUntil([this] { return outcomes.size() == 2; });
    EXPECT_THAT(outcomes, ElementsAre("Anna", "Anna"));
    EXPECT_THAT(Requests(), ElementsAre("player/signup/", "player/update/", "player/update/"));

    game.Start();
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(), ElementsAre("player/update/"));

    game.services.store.DeleteAll();
    game.Start();
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(), ElementsAre("player/signup/", "player/update/"))
        << "player signs up again once all data was deleted";
}

TEST_F(BrisquelJWTRequestHandlerTest, RenewsExpiredCredentialsAndRepeatsTheRequest) {
    Asked();
    Requests();
    game.server.ExpireAccessTokens();
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(), ElementsAre("player/update/", "player/token/refresh/", "player/update/"));

    game.server.ExpireAccessTokens();
    game.server.ExpireRefreshTokens();
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(), ElementsAre("player/update/", "player/token/refresh/", "player/signin/", "player/update/"));
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(), ElementsAre("player/update/")) << "renewed credentials are kept";
}

// A player gets another id when he restores the save of another phone.
TEST_F(BrisquelJWTRequestHandlerTest, RestoredPlayerSignsInBeforeOtherRequests) {
    const std::string signin = "POST /token/player/signin/";
    Asked();
    gameserver::Player& owner = game.server.Player("Anna's");
    game.lines->userProfile->SetGlobalUserID("Anna's");
    Requests();
    EXPECT_THAT(Asked(), HasSubstr("408")) << "request fails until the game restarts for the restored player";
    EXPECT_THAT(Requests(), IsEmpty());
    game.Start();
    // Neither status settles the matter, so the sign-in is tried again with the next request. Two
    // failed ones and the one that succeeds make the three sign-ins expected below.
    for (const int status : {500, 429}) {
        game.server.Next(signin, {.status = status});
        ExpectError("Status: " + std::to_string(status));
        EXPECT_EQ(Asked(), "401 JWT Credentials were not provided!") << "request is not sent for the former player";
    }
    EXPECT_EQ(owner.name, "Anna's");
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_EQ(owner.name, "Anna");
    EXPECT_THAT(game.server.Asked(signin).back().body, HasSubstr(R"("device_id":"Anna's")"));
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(),
                ElementsAre("player/signin/", "player/signin/", "player/signin/", "player/update/", "player/update/"));
}

TEST_F(BrisquelJWTRequestHandlerTest, AnswersForTheFormerPlayerAreDroppedAfterARestore) {
    Asked();
    // The late answer is held back until MoveTime(1), which leaves time to change the player while
    // the request is pending.
    game.server.Next("POST /token/player/update/", {.body = R"({"profile_name": "Ben"})", .late = 1});
    Ask();
    // Size 2 counts the update of the first Asked and this one. The restore must wait until the
    // server has the request, so that there is an answer on its way to drop.
    game.RunUntil([this] { return game.server.Asked("POST /token/player/update/").size() == 2; });
    game.lines->userProfile->SetGlobalUserID("Anna's");
    game.server.MoveTime(1);
    game.RunUntil([this] { return outcomes.size() == 2; });
    EXPECT_THAT(outcomes.back(), HasSubstr("408")) << "answer for the former player counts as lost";
    game.Start();
    EXPECT_EQ(Asked(), "Anna");
}

// The first player takes his phone back before Anna is signed in. What she asked for must not be done in his name.
TEST_F(BrisquelJWTRequestHandlerTest, RequestIsNotSentWithTheNextPlayersCredentials) {
    const std::string signin = "POST /token/player/signin/", first = game.lines->userProfile->GlobalUserId();
    // After 500 the sign-in is tried again later, while after 400 requests go out without it, as
    // RefusedSignInIsNotRepeatedForEachRequest shows. In both cases the waiting update must be
    // dropped, since the id has changed back in the meantime.
    for (const int status : {500, 400}) {
        game.lines->userProfile->SetGlobalUserID(first);
        game.Start();
        EXPECT_EQ(Asked(), "Anna");
        game.lines->userProfile->SetGlobalUserID("Anna's");
        game.Start();
        Requests();
        game.server.Next(signin, {.status = status, .late = 1});
        ExpectError("Status: " + std::to_string(status));
        const std::size_t answered = outcomes.size();
        Ask();
        game.RunUntil([&] { return !game.server.Asked(signin).empty(); });
        game.lines->userProfile->SetGlobalUserID(first);
        game.server.MoveTime(1);
        game.RunUntil([&] { return outcomes.size() > answered; });
        EXPECT_THAT(Requests(), ElementsAre("player/signin/")) << status;
    }
}

// A save is restored while the game waits for new tokens, which the server then grants or refuses.
TEST_F(BrisquelJWTRequestHandlerTest, LateTokenRefreshDoesNotBringTheFormerPlayerBack) {
    const std::string refresh = "POST /token/player/token/refresh/";
    // Each pass needs a player of its own, because after the first one "Anna's" is already the
    // current id, and setting it again would not be a restore.
    for (const bool isRenewed : {true, false}) {
        const std::string restored = isRenewed ? "Anna's" : "Berta's";
        Asked();
        game.server.ExpireAccessTokens();
        if (!isRenewed) game.server.ExpireRefreshTokens();
        game.server.Next(refresh, {.late = 1});
        const std::size_t asked = game.server.Asked(refresh).size(), answered = outcomes.size();
        Ask();
        game.RunUntil([&] { return game.server.Asked(refresh).size() > asked; });
        gameserver::Player& owner = game.server.Player(restored);
        game.lines->userProfile->SetGlobalUserID(restored);
        game.server.MoveTime(1);
        game.RunUntil([&] { return outcomes.size() > answered; });
        EXPECT_EQ(owner.name, restored) << "pending request does not change the restored player";
        game.Start();
        owner.name = "";
        EXPECT_EQ(Asked(), "Anna");
        EXPECT_EQ(owner.name, "Anna");
    }
}

TEST_F(BrisquelJWTRequestHandlerTest, RefusedSignInIsNotRepeatedForEachRequest) {
    Asked();
    game.lines->userProfile->SetGlobalUserID("Anna's");
    game.Start();
    // 400 is taken as final, unlike the 500 and 429 above: one sign-in is sent, and both requests
    // go out without another.
    game.server.Next("POST /token/player/signin/", {.status = 400});
    ExpectError("Status: 400");
    Requests();
    Asked();
    Asked();
    EXPECT_THAT(Requests(), ElementsAre("player/signin/", "player/update/", "player/update/"));
}

TEST_F(BrisquelJWTRequestHandlerTest, PassesFailuresToTheCaller) {
    Asked();
    const std::string update = "POST /token/player/update/", refresh = "POST /token/player/token/refresh/";
    struct Case {
        GameServer::Script update, refresh;
        std::string outcome;
    };
    // In turn: a second 401 after a good refresh ends the attempts, a failed refresh is reported
    // in place of the 401 that caused it, and a refresh without tokens brings back the first 401.
    // The message comes from detail and is empty where the body has none. A good status with a
    // body that cannot be read as ProfileName gives "none", but the number 5 is read as text, and
    // an object without the key gives an empty name.
    const Case cases[] = {
        {{.status = 401, .body = R"({"detail": "Again"})", .times = 2}, {}, "401 Again"},
        {{.status = 401}, {.status = 500, .body = "Bad Gateway"}, "500 Bad Gateway"},
        {{.status = 401, .body = "first"}, {.status = 200, .body = "{}"}, "401 first"},
        {{.status = 404, .body = R"({"detail": "Not found."})"}, {}, "404 Not found."},
        {{.status = 400, .body = R"({"code": 7})"}, {}, "400 "},
        {{.body = "[]"}, {}, "none"},
        {{.body = "<html>"}, {}, "none"},
        {{.body = R"({"profile_name": ["Anna"]})"}, {}, "none"},
        {{.body = R"({"profile_name": 5})"}, {}, "5"},
        {{.body = R"({"other": 5})"}, {}, ""},
    };
    for (const Case& one : cases) {
        game.server.Next(update, one.update);
        if (one.refresh.status) game.server.Next(refresh, one.refresh);
        RecordedLog log;
        EXPECT_EQ(Asked(), one.outcome);
        EXPECT_THAT(log.Take(), testing::Each(Not(HasSubstr("token-"))));
    }
}

TEST_F(BrisquelJWTRequestHandlerTest, FailsWhileOfflineAndWorksOnceOnline) {
    // The first failure is 401 because the player has no credentials yet. The last is 503 because
    // he has them by then and only the connection is missing.
    game.device.isOnline = false;
    EXPECT_EQ(Asked(), "401 JWT Credentials were not provided!");
    game.device.isOnline = true;
    EXPECT_EQ(Asked(), "Anna");
    game.device.isOnline = false;
    EXPECT_EQ(Asked(), "503 Skipping Sending the Request because of No Internet Connection on client/user side");
}

// A hotel's login page comes with a good status, which would mean that an account was deleted or a prize claimed.
TEST_F(BrisquelJWTRequestHandlerTest, CaptivePortalPageCountsAsOffline) {
    // Without credentials the handler would ask for them first, and the portal would answer that
    // request and not the deletion.
    Asked();
    const HttpResponse<> response = DeleteAccountBehindPortal("200 OK");
    EXPECT_EQ(response.statusCode, 503);
    EXPECT_FALSE(response.isFromServer);
    EXPECT_EQ(Asked(), "Anna");
}

// The player must still be signed in afterwards, or his requests would count for the player before him.
TEST_F(BrisquelJWTRequestHandlerTest, IgnoresRefusalsOfACaptivePortal) {
    Asked();
    game.lines->userProfile->SetGlobalUserID("Anna's");
    game.Start();
    // The new player is not signed in yet. If the portal's 403 were taken as a refusal, the
    // sign-in could count as settled, and the update below would go out without "player/signin/"
    // before it.
    EXPECT_FALSE(DeleteAccountBehindPortal("403 Forbidden").IsRefusal());
    Requests();
    Asked();
    EXPECT_THAT(Requests(), ElementsAre("player/signin/", "player/update/"));
}

TEST_F(BrisquelJWTRequestHandlerTest, DeveloperOptionsExpireCredentialsAndLogNoPasswords) {
    Asked();
    Requests();
    DevOptions::Run("JWT Server Credentials", "Expire AccessKey");
    DevOptions::Run("JWT Server Credentials", "Expire RefreshKey");
    EXPECT_EQ(Asked(), "Anna");
    EXPECT_THAT(Requests(), ElementsAre("player/update/", "player/token/refresh/", "player/signin/", "player/update/"));

    RecordedLog log;
    for (const char* command : {"Log User & Pass", "Force Server Downness", "Reset Server Upness"})
        DevOptions::Run("JWT Server", command);
    DevOptions::Run("JWT Server Credentials", "Log Credentials");
    EXPECT_THAT(log.Take(), testing::Each(Not(HasSubstr("password-"))));
    EXPECT_EQ(Asked(), "Anna");
}

// The account page forgets a player whom the server refuses, so a missing connection must not look like a refusal.
TEST_F(BrisquelJWTRequestHandlerTest, DistinguishesARefusedSignInFromAServerError) {
    Asked();
    struct Case {
        GameServer::Script signin;
        bool isFromServer;
    };
    // The caller gets the same text in both cases, so isFromServer has to tell them apart: true
    // for 401, false for 500. Both kinds of token expire first, because a sign-in follows only
    // once the refresh is refused.
    for (const Case& one : {Case{{.status = 401}, true}, Case{{.status = 500}, false}}) {
        game.server.ExpireAccessTokens();
        game.server.ExpireRefreshTokens();
        game.server.Next("POST /token/player/signin/", one.signin);
        std::optional<HttpResponse<>> answer;
        RecordedLog log;
        Handler().Send(HttpRequest("player/update/", "POST", ProfileName{"Anna"}),
                       {*this, [&answer](const HttpResponse<>& response) { answer = response; }});
        game.RunUntil([&] { return answer.has_value(); });
        EXPECT_EQ(answer->rawBody, "New JWT Credentials were not provided!");
        EXPECT_EQ(answer->isFromServer, one.isFromServer);
    }
}

TEST_F(BrisquelJWTRequestHandlerTest, DeletedAccountIsRefusedByTheServer) {
    Asked();
    // The first deletion succeeds with 200. The second finds the account gone and ends with 401,
    // which must still count as the server's own answer, unlike the refusal by a portal above.
    for (const int status : {200, 401}) {
        std::optional<HttpResponse<>> answer;
        Handler().Send(DeleteAccountRequest(),
                       {*this, [&answer](const HttpResponse<>& response) { answer = response; }});
        game.RunUntil([&] { return answer.has_value(); });
        EXPECT_EQ(answer->statusCode, status);
        EXPECT_TRUE(answer->isFromServer);
    }
}

}  // namespace
