/*
 * Runs the clan client against a game server inside the test and checks the models it fills. A
 * test changes the server's state directly or scripts its next answer, sends a request through a
 * controller and collects the outcome as a word. Many cases concern answers that are lost,
 * repeated or late: a request the server carried out should count as done, and an old answer must
 * not overwrite newer data. Outcome has to be called after a request before the next word is due,
 * because it accepts exactly one.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "clan/client/ClanController.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/client/OnlineGame.h"

namespace {

using namespace Clan;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The player is in no team at first. Each request's outcome is one word: "ok", or the failure.
struct ClanControllerTest : testing::Test, Living {
    OnlineGame game;
    // Takes its request handler from game, which is therefore declared first.
    ClanController clan{game.lines->communication->ServerRequestHandler()};
    // Refers to the models inside clan, so the tests see each change without asking for them
    // again.
    ModelsContainer& models = clan.models;
    // Public at first, with two members. Tests keep using this reference after adding further
    // teams.
    gameserver::Team& roses = game.server.AddTeam("Roses", {"anna", "ben"});
    std::vector<std::string> outcomes;

    // Different words tell apart the success callbacks of one request, such as "joined" and
    // "requested".
    OnSuccess Ok(const std::string& word = "ok") {
        return {*this, [this, word] { outcomes.push_back(word); }};
    }
    // Writes status code, space and message. Without a message the space remains, hence
    // expectations such as "500 ".
    OnFail Failed() {
        return {*this, [this](const ClanFailureResponse& failure) {
                    outcomes.push_back(fmt::format("{} {}", failure.statusCode, failure.clientForbiddenActionError));
                }};
    }
    // Runs the game until a callback has come, expects that it was the only one, and empties the
    // list for the next request. A word left behind would be taken for the outcome of a later
    // request.
    std::string Outcome() {
        game.RunUntil([this] { return !outcomes.empty(); });
        EXPECT_THAT(outcomes, SizeIs(1));
        return std::exchange(outcomes, {}).front();
    }
    // The server's record of the player that this game runs as.
    gameserver::Player& Me() { return game.server.Player("advertising"); }
    // Joins on the server without the client's doing, then lets the client find out by refreshing.
    // RefreshMe comes first and fills models.me, whose id some tests compare.
    void JoinRoses() {
        clan.users.RefreshMe(Ok(), Failed());
        Outcome();
        game.server.Join(Me(), roses);
        clan.teams.RefreshMyTeam(Ok(), Failed());
        Outcome();
    }
    std::string LastBody() { return game.server.requests.back().body; }
};

TEST_F(ClanControllerTest, JoinsPublicTeamsAtOnceAndAsksPrivateOnes) {
    clan.teams.RequestToJoin(std::to_string(roses.id), Ok("joined"), Ok("requested"), Failed());
    EXPECT_EQ(Outcome(), "joined");
    EXPECT_EQ(models.myTeam.name, "Roses");
    // Anna, Ben and the player.
    EXPECT_EQ(models.myTeam.membersCount, 3);

    // Loads the members, so that the next steps can show how long they stay after leaving.
    clan.teams.RefreshTeamMembers(models.myTeam, Ok(), Failed());
    Outcome();
    clan.teams.LeaveTeam(Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    EXPECT_FALSE(models.myTeam);
    EXPECT_THAT(models.myTeam.members, SizeIs(3)) << "members stay until the team is refreshed";
    for (const char* nothing : {"", "null"}) {
        // Scripts the server's next answer to this request. An empty body and a JSON null both
        // mean that the player has no team.
        game.server.Next("GET /token/team/info/", {.status = 200, .body = nothing});
        clan.teams.RefreshMyTeam(Ok(), Failed());
        EXPECT_EQ(Outcome(), "ok") << "answer without a team is no failure";
        EXPECT_THAT(models.myTeam.members, IsEmpty());
    }

    roses.isPrivate = true;
    clan.teams.RequestToJoin(std::to_string(roses.id), Ok("joined"), Ok("requested"), Failed());
    EXPECT_EQ(Outcome(), "requested");
    // A request to a private team leaves the player without a team until somebody accepts it.
    EXPECT_FALSE(models.myTeam);

    // The 204 stands in the body, and the failure reports it as its status code.
    game.server.Next("POST /token/team/request/join/", {.body = R"({"code": 204})"});
    clan.teams.RequestToJoin(std::to_string(roses.id), Ok("joined"), Ok("requested"), Failed());
    EXPECT_EQ(Outcome(), "204 ") << "unknown answer is reported as a failure";
}

TEST_F(ClanControllerTest, JoinRequestCountsAsSentAfterLostAnswer) {
    roses.isPrivate = true;
    game.server.Next("POST /token/team/request/join/", {.status = 302});
    // Announces an error that the client is going to log, so it has to come before the request.
    ExpectError("Status: 302");
    clan.teams.RequestToJoin(std::to_string(roses.id), Ok("joined"), Ok("requested"), Failed());
    EXPECT_EQ(Outcome(), "requested");
    // Exactly one entry: the lost answer must not put the player on the waiting list twice.
    EXPECT_THAT(roses.waiting, SizeIs(1));
}

TEST_F(ClanControllerTest, JoinRequestIsNotRetriedWhenRateLimited) {
    game.server.Next("POST /token/team/request/join/", {.status = 429, .body = R"({"detail": "Wait a minute."})"});
    ExpectError("Status: 429");
    roses.isPrivate = true;
    clan.teams.RequestToJoin(std::to_string(roses.id), Ok("joined"), Ok("requested"), Failed());
    // The server's explanation is passed on with the code, and the check below finds a single
    // request.
    EXPECT_EQ(Outcome(), "429 Wait a minute.");
    EXPECT_THAT(game.server.Asked("POST /token/team/request/join/"), SizeIs(1));
}

// The first answer was lost with the connection, so the game could not check what had happened.
TEST_F(ClanControllerTest, RepeatedJoinAndLeaveRequestsSucceed) {
    // Joins behind the client's back: the server already has the player as a member while the
    // client's models still show no team.
    game.server.Join(Me(), roses);
    clan.teams.RequestToJoin(std::to_string(roses.id), Ok("joined"), Ok("requested"), Failed());
    EXPECT_EQ(Outcome(), "joined");
    // The reverse case: the client still believes it is in Roses, which the player has left on the
    // server.
    game.server.Leave(Me(), "Leave");
    clan.teams.LeaveTeam(Ok("left"), Failed());
    EXPECT_EQ(Outcome(), "left");
}

TEST_F(ClanControllerTest, JoinRequestEndsInTheTeamThatAcceptedThePlayerMeanwhile) {
    game.server.Join(Me(), roses);
    const gameserver::Team& owls = game.server.AddTeam("Owls", {"clara"});
    clan.teams.RequestToJoin(std::to_string(owls.id), Ok("joined"), Ok("requested"), Failed());
    // "joined" does not promise the team that was asked for. The request went to Owls, yet the
    // player is in Roses, so the team has to be read from myTeam.
    EXPECT_EQ(Outcome(), "joined");
    EXPECT_EQ(models.myTeam.name, "Roses");
}

TEST_F(ClanControllerTest, FormerTeamsMembersAreClearedAfterATeamChange) {
    JoinRoses();
    clan.teams.RefreshTeamMembers(models.myTeam, Ok(), Failed());
    Outcome();
    // Both changes happen on the server, so the client goes from Roses to Owls in a single
    // refresh. The members it had loaded belong to Roses and must not be shown under Owls.
    game.server.Leave(Me(), "Kick");
    game.server.Join(Me(), game.server.AddTeam("Owls", {"clara"}));
    clan.teams.RefreshMyTeam(Ok(), Failed());
    Outcome();
    EXPECT_EQ(models.myTeam.name, "Owls");
    EXPECT_THAT(models.myTeam.members, IsEmpty());
}

TEST_F(ClanControllerTest, KickCountsAsDoneAfterLostAnswer) {
    JoinRoses();
    // Makes the player the owner of the team before kicking others.
    roses.owner = &Me();
    for (const int status : {302, 500}) {  // the server carried out the first request
        game.server.Next("POST /token/team/kick/", {.status = status});
        ExpectError(fmt::format("Status: {}", status));
        // The first member is looked up again in each turn, as the one before may be gone by then.
        clan.teams.KickUserFromTeam(std::to_string(roses.members.front()->id), Ok("gone"), Failed());
        EXPECT_EQ(Outcome(), status == 302 ? "gone" : "500 ");
    }
}

TEST_F(ClanControllerTest, LateAnswerDoesNotRemoveANewTeam) {
    // Holds the answer back until the server's time has moved by 10.
    game.server.Next("GET /token/team/info/", {.late = 10});
    clan.teams.RefreshMyTeam(Ok("late"), Failed());
    // The request has to reach the server before the team is created. Otherwise its answer would
    // already name Owls and the test would show nothing.
    game.RunUntil([this] { return !game.server.Asked("GET /token/team/info/").empty(); });
    clan.teams.CreateTeam({.name = "Owls"}, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    // Releases the old answer. Its callback still reports success, but its content, no team, must
    // not replace Owls.
    game.server.MoveTime(10);
    EXPECT_EQ(Outcome(), "late");
    EXPECT_EQ(models.myTeam.name, "Owls");
}

TEST_F(ClanControllerTest, LateAnswerDoesNotRemoveANewMessage) {
    JoinRoses();
    game.server.Next("GET /token/chat/", {.late = 10});
    clan.chat.RefreshMessages(Ok("late"), Failed());
    // The list of messages is requested before "hello" exists, so the held answer cannot contain
    // it.
    game.RunUntil([this] { return !game.server.Asked("GET /token/chat/").empty(); });
    clan.chat.SendMessage("hello", Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    game.server.MoveTime(10);
    EXPECT_EQ(Outcome(), "late");
    // The newest message comes first.
    EXPECT_EQ(models.chat.messages[0].text, "hello");
}

TEST_F(ClanControllerTest, LateAnswerDoesNotRestoreAKickedMember) {
    JoinRoses();
    roses.owner = &Me();
    // The script has to match the whole path, which contains the team's id.
    const std::string path = fmt::format("GET /token/team/{}/members/", roses.id);
    game.server.Next(path, {.late = 10});
    clan.teams.RefreshTeamMembers(models.myTeam, Ok("late"), Failed());
    game.RunUntil([&] { return !game.server.Asked(path).empty(); });
    clan.teams.KickUserFromTeam(std::to_string(game.server.Player("anna").id), Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    game.server.MoveTime(10);
    EXPECT_EQ(Outcome(), "late");
    // Three members less Anna. The held list, requested before the kick, would bring her back and
    // make it three.
    EXPECT_THAT(models.myTeam.members, SizeIs(2));
}

TEST_F(ClanControllerTest, LateAnswerDoesNotRestoreTakenLives) {
    JoinRoses();
    game.server.AskForLives(Me());
    // A life can be given after it was asked for, so the request comes first.
    game.server.GiveLife(game.server.Player("anna"), Me());
    // Fills the list from which the entry to consume is taken below.
    clan.donations.RefreshDonations(Ok(), Failed());
    Outcome();
    game.server.Next("GET /token/player/heart/inbox/", {.late = 10});
    clan.donations.RefreshDonations(Ok("late"), Failed());
    // The first refresh has already asked once, so the second request is the one to wait for.
    game.RunUntil([this] { return game.server.Asked("GET /token/player/heart/inbox/").size() == 2; });
    clan.donations.ConsumeDonations(models.donations.list.at(0).id, 1, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    game.server.MoveTime(10);
    EXPECT_EQ(Outcome(), "late");
    // The single life was consumed, which removes its entry. The late answer from before that must
    // not bring it back.
    EXPECT_THAT(models.donations.list, IsEmpty());
}

// A player may look through many teams on a slow network.
TEST_F(ClanControllerTest, LateAnswerDoesNotReplaceAnotherTeam) {
    const std::string rosesId = std::to_string(roses.id);
    const std::string owlsId = std::to_string(game.server.AddTeam("Owls", {"clara"}).id);
    // The first path asks for a team, the second for a team's members.
    const std::string ofRoses = "GET /token/team/" + rosesId + "/", ofOwls = "GET /token/team/" + owlsId + "/members/";
    game.server.Next(ofRoses, {.late = 10});
    clan.teams.RefreshTargetTeam(rosesId, Ok("late"), Failed());
    game.RunUntil([&] { return !game.server.Asked(ofRoses).empty(); });
    // The player moves on to Owls while the answer about Roses is held, so that answer arrives
    // last although it was asked for first.
    clan.teams.RefreshTargetTeam(owlsId, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    game.server.MoveTime(10);
    EXPECT_EQ(Outcome(), "late");
    EXPECT_EQ(models.targetTeam.name, "Owls");

    // Now the members are late: they are requested for Owls, but the target is Roses when they
    // arrive. Storing them would list Clara under the wrong team.
    game.server.Next(ofOwls, {.late = 10});
    clan.teams.RefreshTeamMembers(models.targetTeam, Ok("late"), Failed());
    game.RunUntil([&] { return !game.server.Asked(ofOwls).empty(); });
    clan.teams.RefreshTargetTeam(rosesId, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    game.server.MoveTime(10);
    EXPECT_EQ(Outcome(), "late");
    EXPECT_THAT(models.targetTeam.members, IsEmpty());
}

TEST_F(ClanControllerTest, CreatesAndEditsTeams) {
    clan.teams.CreateTeam({.avatar = "a,b", .name = "Owls", .description = "We <b>sleep</b>", .minLevelToJoin = 40},
                          Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    clan.teams.EditTeam({.avatar = "c,d", .name = "Eagles", .minLevelToJoin = 50, .isPrivate = true}, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    // A new name is not sent: "Eagles" goes out as null and the team stays Owls. A description
    // that was not set goes out as an empty string.
    EXPECT_EQ(LastBody(), R"({"avatar":"c,d","name":null,"description":"","min_level_to_join":50,"is_private":true})");
    EXPECT_EQ(models.myTeam.name, "Owls");
    EXPECT_EQ(models.myTeam.minLevelToJoin, 50);
    // A plain 500 is reported as a failure, whereas after a 302 the edit counts as done.
    for (const int status : {500, 302}) {  // the server carried out the second request
        game.server.Next("POST /token/team/update/", {.status = status});
        ExpectError(fmt::format("Status: {}", status));
        clan.teams.EditTeam({.avatar = "c,d", .description = "We sleep"}, Ok(), Failed());
        EXPECT_EQ(Outcome(), status == 302 ? "ok" : "500 ");
    }

    clan.teams.RefreshSearchTeamResult("a&b c/", Ok(), Failed());
    Outcome();
    // The search text is percent-encoded: & becomes %26, the space %20 and / %2F. A bare & would
    // otherwise begin another query parameter.
    EXPECT_EQ(game.server.requests.back().address, "/token/team/?search=a%26b%20c%2F");
    EXPECT_THAT(models.searchTeamResult, IsEmpty());
}

TEST_F(ClanControllerTest, LoadsPlayersAndAnswersJoinRequests) {
    JoinRoses();
    clan.users.EditMe({}, "Nila", Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    // An avatar that is not set is sent as null, and the model keeps the default one.
    EXPECT_EQ(LastBody(), R"({"avatar":null,"profile_name":"Nila"})");
    EXPECT_EQ(models.me.profileName, "Nila");
    EXPECT_EQ(models.me.avatar, "UserAvatar_Default");

    // Puts two players on the waiting list directly, without requests of their own.
    for (const char* name : {"clara", "dora"}) roses.waiting.push_back(&game.server.Player(name));
    clan.joinRequests.RefreshJoinRequests(Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    ASSERT_THAT(models.joinRequestsToMyTeam, SizeIs(2));
    // The id of a join request is also the id of the player who sent it.
    clan.users.RefreshTargetUser(models.joinRequestsToMyTeam[0].id, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    EXPECT_EQ(models.targetUser.id, models.joinRequestsToMyTeam[0].id);
    clan.teams.Accept(models.joinRequestsToMyTeam[0].id, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    // Index 1 is still the second request because accepting the first did not remove it from the
    // list.
    clan.teams.Reject(models.joinRequestsToMyTeam[1].id, Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    // Three members and the accepted player; the rejected one is not added.
    EXPECT_THAT(roses.members, SizeIs(4));
    EXPECT_THAT(models.joinRequestsToMyTeam, SizeIs(2)) << "answered join requests stay until they are refreshed";
    clan.joinRequests.RefreshJoinRequests(Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    EXPECT_THAT(models.joinRequestsToMyTeam, IsEmpty());
}

TEST_F(ClanControllerTest, SendsMessagesAndDonatesLives) {
    JoinRoses();
    // A message type that is not among the game's usual ones must not keep the other messages from
    // loading.
    game.server.Write(game.server.Player("anna"), roses, "SomethingNew");
    game.server.AskForLives(game.server.Player("anna"));
    clan.donations.Donate(std::to_string(game.server.Player("anna").id), Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    clan.chat.SendMessage(" hello ", Ok(), Failed());
    Outcome();
    // At least the new type, the life request and the greeting, newest first.
    ASSERT_THAT(models.chat.messages, SizeIs(testing::Ge(3u)));
    // Spaces around the text are kept.
    EXPECT_EQ(models.chat.messages[0].text, " hello ");
    EXPECT_EQ(models.chat.messages[1].type, "LifeRequest");
    EXPECT_THAT(models.chat.messages[1].sender.donors, ElementsAre(models.me.id));
    EXPECT_EQ(models.chat.messages[1].sender.donationsCount, 1);

    game.server.AskForLives(Me());
    for (const char* giver : {"anna", "ben"}) game.server.GiveLife(game.server.Player(giver), Me());
    clan.donations.RefreshDonations(Ok(), Failed());
    Outcome();
    // Two givers answer one request, so there is one entry with two donors.
    ASSERT_THAT(models.donations.list, SizeIs(1));
    EXPECT_THAT(models.donations.list[0].donors, SizeIs(2));
    // Consumes one life: one donor is left and the entry stays.
    clan.donations.ConsumeDonations(models.donations.list[0].id, 1, Ok(), Failed());
    Outcome();
    EXPECT_THAT(models.donations.list[0].donors, SizeIs(1));
    // An answer without a body means an empty inbox, not a failure.
    game.server.Next("GET /token/player/heart/inbox/", {.status = 200});
    clan.donations.RefreshDonations(Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    EXPECT_THAT(models.donations.list, IsEmpty());
}

TEST_F(ClanControllerTest, LeaderboardsKeepTheServersOrder) {
    // The keys are "z" and then "a", so a container sorted by key would swap the two players.
    game.server.Next("GET /token/leaderboard/player/", {.body = R"({"top_players": {"z": {"rank": "1", "id": "5"},
        "a": {"rank": "2", "team_name": "Owls"}}, "player_rank": "7", "player_score": 3})"});
    clan.leaderboards.RefreshPlayerGlobalLeaderboard(Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    const PlayerLeaderboard& board = models.playerLeaderboard;
    ASSERT_THAT(board.topGlobalPlayers, SizeIs(2));
    EXPECT_EQ(board.topGlobalPlayers[0].id, "5");
    EXPECT_EQ(board.topGlobalPlayers[1].teamName, "Owls");
    EXPECT_EQ(board.myRank, "7");
    clan.leaderboards.RefreshPlayerRegionalLeaderboard(Ok(), Failed());
    Outcome();
    // The regional refresh leaves the global list alone but replaces the player's own rank, from
    // "7" to "0".
    EXPECT_THAT(board.topGlobalPlayers, SizeIs(2));
    EXPECT_EQ(board.location, "Here");
    EXPECT_EQ(board.myRank, "0");

    // Scripted for two requests, as the global and the regional refresh below both ask this
    // address.
    game.server.Next("GET /token/leaderboard/team/", {.body = R"({"top_teams": {"z": {"rank": "1", "team_name": "Owls"},
        "a": {"rank": "2", "member_count": 9}}, "team_rank": "2", "team_score": 30})",
                                                      .times = 2});
    clan.leaderboards.RefreshTeamGlobalLeaderboard(Ok(), Failed());
    EXPECT_EQ(Outcome(), "ok");
    const TeamLeaderboard& teams = models.teamLeaderboard;
    ASSERT_THAT(teams.topGlobalTeams, SizeIs(2));
    EXPECT_EQ(teams.topGlobalTeams[0].name, "Owls");
    EXPECT_EQ(teams.topGlobalTeams[1].membersCount, 9);
    EXPECT_EQ(teams.myTeamRank, "2");
    EXPECT_EQ(teams.myTeamScore, 30);
    clan.leaderboards.RefreshTeamRegionalLeaderboard(Ok(), Failed());
    Outcome();
    EXPECT_THAT(teams.topRegionalTeams, SizeIs(2));
}

TEST_F(ClanControllerTest, FailureIsReportedAndChangesNothing) {
    JoinRoses();
    // An answer of the server, the outcome it must lead to, and the error the client logs; an
    // empty error means that none is expected.
    struct Case {
        GameServer::Script answer;
        std::string outcome;
        std::string error = {};
    };
    // The server's text is passed on for 403 and 408 but dropped for 500. A 403 whose body cannot
    // be used still reports its code, and a 200 that is not JSON is a failure too.
    const Case cases[] = {
        {{.status = 403, .body = R"({"detail": "The team is full."})"}, "403 The team is full."},
        {{.status = 408, .body = R"({"detail": "You were too slow."})"}, "408 You were too slow."},
        {{.status = 500, .body = R"({"detail": "The team is full."})"}, "500 ", "Status: 500"},
        {{.status = 404, .body = R"({"detail": ""})"}, "404 ", "Status: 404"},
        {{.status = 403, .body = "[]"}, "403 ", "Client Forbidden Action Error Failed. ResponseType: "},
        {{.status = 403, .body = "no"}, "403 ", "Clan | Parsing Server Error Response to "},
        {{.status = 200, .body = "<html>"}, "200 ", "Parsing Server Response"},
    };
    for (const Case& one : cases) {
        if (!one.error.empty()) ExpectError(one.error);
        game.server.Next("GET /token/team/info/", one.answer);
        clan.teams.RefreshMyTeam(Ok(), Failed());
        EXPECT_EQ(Outcome(), one.outcome);
        // The team loaded by JoinRoses survives each of the failures.
        EXPECT_EQ(models.myTeam.name, "Roses");
    }
    // An empty answer was accepted for a team, as a player may have none, but the player's own
    // data must be there.
    game.server.Next("GET /token/player/info/", {.status = 200});
    clan.users.RefreshMe(Ok(), Failed());
    EXPECT_EQ(Outcome(), "200 ") << "answer without a player is a failure";
    EXPECT_FALSE(models.me.id.empty());

    clan.teams.RefreshTargetTeam(std::to_string(roses.id), Ok(), Failed());
    Outcome();
    // No team has this id. The callbacks are empty, and the target is checked without running the
    // game in between, so clearing must happen within the call.
    clan.teams.RefreshTargetTeam("99", {}, {});
    EXPECT_FALSE(models.targetTeam) << "target team is cleared before the answer comes";
    ExpectError("Status: 404");
    // Without callbacks there is no outcome to wait for, so the test waits until the server has
    // seen the request.
    game.RunUntil([this] { return game.server.requests.back().Name() == "GET /token/team/99/"; });
}

}  // namespace
