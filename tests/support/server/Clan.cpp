#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Text.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/Ranking.h"
#include "tests/support/server/Records.h"

// Teams, their chat, lives and boards. In these answers ids and ranks are texts.
namespace gameserver {

namespace {

std::string Id(const Player* player) { return player ? std::to_string(player->id) : ""; }

int TotalScore(const Team& team) {
    int total = 0;
    for (const Player* member : team.members) total += member->score;
    return total;
}

Json TeamRecord(const Team& team) {
    int helpPoints = 0;
    int levels = 0;
    for (const Player* member : team.members) {
        helpPoints += member->helpPoints;
        levels += member->level;
    }
    return {{"id", std::to_string(team.id)},
            {"avatar", team.avatar},
            {"name", team.name},
            {"description", team.description},
            {"member_count", team.members.size()},
            {"min_level_to_join", team.minLevel},
            {"owner", Id(team.owner)},
            {"help_points", helpPoints},
            {"total_user_level", levels},
            {"score", TotalScore(team)},
            {"is_private", team.isPrivate},
            {"team_id", fmt::format("#T{}", team.id)},
            {"location", ""}};
}

template <class Condition>
Json TeamRecords(const World& world, Condition condition) {
    Json records = Json::array();
    for (const Team& team : world.teams)
        if (!team.members.empty() && condition(team)) records.push_back(TeamRecord(team));
    return records;
}

Json Chat(const Team* team) {
    Json chats = Json::array();
    if (!team) return {{"chats", chats}};
    for (const ChatMessage& message : team->chat) {
        const Player& sender = *message.owner;
        Json donors = Json::array();
        for (const Player* donor : message.donors) donors.push_back(Id(donor));
        chats.push_back({{"_id", message.id},
                         {"owner",
                          {{"id", Id(&sender)},
                           {"profile_name", sender.name},
                           {"avatar", sender.avatar},
                           {"full_name", sender.name},
                           {"is_online", sender.isOnline},
                           {"level", sender.level},
                           {"help_points", sender.helpPoints},
                           {"donation_count", message.donors.size()},
                           {"donors", donors}}},
                         {"created_time", message.time},
                         {"type", message.type},
                         {"message", message.text}});
    }
    return {{"chats", chats}};
}

Json Inbox(const Player& player) {
    Json buckets = Json::array();
    for (const Player::Lives& lives : player.lives) {
        Json donors = Json::array();
        for (const Player* donor : lives.donors)
            donors.push_back({{"id", Id(donor)}, {"profile_name", donor->name}, {"avatar", donor->avatar}});
        buckets.push_back({{"donors", donors}, {"last_user_name", lives.donors.back()->name}, {"bucket_id", lives.id}});
    }
    return {{"one_turn_donate_count", 1}, {"inbox_donated_hearts", {{"buckets", buckets}}}};
}

Team& TeamOf(const Player& player) {
    if (player.team) return *player.team;
    throw Refused("You are in no team.");
}

Team& TeamOwnedBy(const Player& player) {
    Team& team = TeamOf(player);
    if (team.owner != &player) throw Refused("Only the owner of the team may do this.");
    return team;
}

Player& PlayerIn(World& world, const std::vector<Player*>& list, const Json& id) {
    Player* const player = world.FindPlayer(id.get<std::string>());
    if (player && std::ranges::find(list, player) != list.end()) return *player;
    throw Refused("This player is not there any more.");
}

Team& TeamWithId(World& world, const std::string& id) {
    for (Team& team : world.teams)
        if (std::to_string(team.id) == id) return team;
    throw Refused("There is no such team.", 404);
}

Answer Me(World& world, const Call& call) { return PlayerRecord(call.Asker(world)); }

Answer UpdateLevel(World& world, const Call& call) {
    Player& player = call.Asker(world);
    player.level = call.body["level"];
    return PlayerRecord(player);
}

Answer Profile(World& world, const Call& call) {
    if (const Player* player = world.FindPlayer(call["player"])) return PlayerRecord(*player);
    throw Refused("There is no such player.", 404);
}

Answer MyTeam(World& world, const Call& call) {
    const Team* team = call.Asker(world).team;
    return team ? Answer(TeamRecord(*team)) : Answer::Nothing();
}

Answer TeamInfo(World& world, const Call& call) { return TeamRecord(TeamWithId(world, call["team"])); }

Answer Members(World& world, const Call& call) {
    Ranking<Player> ranking;
    for (Player* member : TeamWithId(world, call["team"]).members) ranking.Add(member, member->score);
    Json members = Json::array();
    for (const auto& [member, score] : ranking) members.push_back(PlayerRecord(*member));
    return Json{{"players", members}};
}

Answer SuggestTeams(World& world, const Call& call) {
    const Player& player = call.Asker(world);
    return Json{{"teams", TeamRecords(world, [&](const Team& team) {
                     return player.team != &team && player.level >= team.minLevel &&
                            static_cast<int>(team.members.size()) < world.teamSize;
                 })}};
}

Answer SearchTeams(World& world, const Call& call) {
    const std::string wanted = Lowered(call["search"]);
    return Json{{"results", TeamRecords(world, [&](const Team& team) {
                     return Lowered(team.name).find(wanted) != std::string::npos;
                 })}};
}

Answer Pending(World& world, const Call& call) {
    Json players = Json::array();
    for (const Player* player : TeamOf(call.Asker(world)).waiting) players.push_back(PlayerRecord(*player));
    return Json{{"players", players}};
}

void Change(Team& team, const Json& body) {
    if (body["avatar"].is_string()) team.avatar = body["avatar"];
    if (body["description"].is_string()) team.description = body["description"];
    team.minLevel = body["min_level_to_join"];
    team.isPrivate = body["is_private"];
}

Answer CreateTeam(World& world, const Call& call) {
    Player& player = call.Asker(world);
    const std::string name = call.body["name"].is_string() ? call.body["name"] : "";
    if (player.team) throw Refused("You are in a team already.");
    if (name.empty()) throw Refused("A team needs a name.");
    if (std::ranges::find(world.teams, name, &Team::name) != world.teams.end())
        throw Refused("There is a team of this name.");
    Team& team = world.AddTeam(name, {});
    world.Join(player, team);
    Change(team, call.body);
    return TeamRecord(team);
}

Answer UpdateTeam(World& world, const Call& call) {
    Team& team = TeamOwnedBy(call.Asker(world));
    Change(team, call.body);
    return TeamRecord(team);
}

Answer LeaveTeam(World& world, const Call& call) {
    Player& player = call.Asker(world);
    TeamOf(player);
    world.Leave(player, "Leave");
    return Json::object();
}

Answer Kick(World& world, const Call& call) {
    Player& owner = call.Asker(world);
    Player& player = PlayerIn(world, TeamOwnedBy(owner).members, call.body["player_id"]);
    if (&player == &owner) throw Refused("You cannot throw yourself out.");
    world.Leave(player, "Kick");
    return Json::object();
}

void CheckRoom(const World& world, const Player& player, const Team& team) {
    if (player.team) throw Refused("This player is in a team already.");
    if (static_cast<int>(team.members.size()) >= world.teamSize) throw Refused("The team is full.");
}

Answer AskToJoin(World& world, const Call& call) {
    Player& player = call.Asker(world);
    Team& team = TeamWithId(world, call.body["team_id"]);
    CheckRoom(world, player, team);
    if (player.level < team.minLevel) throw Refused("Your level is too low for this team.");
    if (!team.isPrivate) {
        world.Join(player, team);
        return Json{{"code", 200}};
    }
    if (std::ranges::find(team.waiting, &player) == team.waiting.end()) {
        team.waiting.push_back(&player);
        world.Write(player, team, "JoinRequest");
    }
    return Json{{"code", 201}};
}

Answer AcceptRequest(World& world, const Call& call) {
    Team& team = TeamOf(call.Asker(world));
    Player& player = PlayerIn(world, team.waiting, call.body["player_id"]);
    CheckRoom(world, player, team);
    world.Join(player, team);
    return Json::object();
}

Answer RejectRequest(World& world, const Call& call) {
    Team& team = TeamOf(call.Asker(world));
    const Player& player = PlayerIn(world, team.waiting, call.body["player_id"]);
    std::erase(team.waiting, &player);
    std::erase_if(team.chat, [&](const ChatMessage& message) {
        return message.type == "JoinRequest" && message.owner == &player;
    });
    return Json::object();
}

Answer ReadChat(World& world, const Call& call) { return Chat(call.Asker(world).team); }

Answer WriteChat(World& world, const Call& call) {
    Player& player = call.Asker(world);
    TeamOf(player);
    world.Say(player, call.body["message"]);
    return Chat(player.team);
}

Answer Report(World& world, const Call& call) {
    Team& team = TeamOf(call.Asker(world));
    const std::string id = call.body["message_id"];
    if (std::ranges::find(team.chat, id, &ChatMessage::id) == team.chat.end()) throw Refused("It is not there.", 404);
    team.reported.push_back(id);
    return Chat(&team);
}

Answer AskForLives(World& world, const Call& call) {
    Player& player = call.Asker(world);
    TeamOf(player);
    if (player.lastLifeRequest && world.time < *player.lastLifeRequest + world.secondsBetweenLifeRequests)
        throw Refused("It is too early to ask again.");
    world.AskForLives(player);
    return Json::object();
}

Answer Donate(World& world, const Call& call) {
    Player& giver = call.Asker(world);
    world.GiveLife(giver, PlayerIn(world, TeamOf(giver).members, call.body["player_id"]));
    return Json::object();
}

Answer ReadInbox(World& world, const Call& call) { return Inbox(call.Asker(world)); }

Answer Consume(World& world, const Call& call) {
    Player& player = call.Asker(world);
    const auto lives = std::ranges::find(player.lives, call.body["inbox_id"].get<std::string>(), &Player::Lives::id);
    if (lives == player.lives.end()) throw Refused("These lives were taken before.");
    const int count = call.body["help_numbers"];
    if (count < 1 || count > static_cast<int>(lives->donors.size())) throw Refused("There are not so many lives.");
    lives->donors.erase(lives->donors.begin(), lives->donors.begin() + count);
    if (lives->donors.empty()) player.lives.erase(lives);
    return Inbox(player);
}

Json PlayerBoard(World& world, const Call& call) {
    const Player& asker = call.Asker(world);
    Ranking<const Player> ranking;
    for (const Player& player : world.players)
        if (!player.isDeleted && player.score > 0) ranking.Add(&player, player.score);
    Json top = Json::object();
    for (const auto& [player, score] : ranking)
        top["player " + Id(player)] = {{"rank", std::to_string(ranking.PositionOf(player))},
                                       {"profile_name", player->name},
                                       {"avatar", player->avatar},
                                       {"id", Id(player)},
                                       {"score", score},
                                       {"help_points", player->helpPoints},
                                       {"team_name", player->team ? player->team->name : ""},
                                       {"team_avatar", player->team ? player->team->avatar : ""}};
    return {{"top_players", top},
            {"player_rank", std::to_string(ranking.PositionOf(&asker))},
            {"player_score", asker.score}};
}

Json TeamBoard(World& world, const Call& call) {
    const Team* own = call.Asker(world).team;
    Ranking<const Team> ranking;
    for (const Team& team : world.teams)
        if (TotalScore(team) > 0) ranking.Add(&team, TotalScore(team));
    Json top = Json::object();
    for (const auto& [team, score] : ranking)
        top[fmt::format("team {}", team->id)] = {{"rank", std::to_string(ranking.PositionOf(team))},
                                                 {"team_name", team->name},
                                                 {"avatar", team->avatar},
                                                 {"id", std::to_string(team->id)},
                                                 {"score", score},
                                                 {"member_count", team->members.size()}};
    return {{"top_teams", top},
            {"team_rank", std::to_string(ranking.PositionOf(own))},
            {"team_score", ranking.ScoreOf(own)}};
}

template <Json (*board)(World&, const Call&)>
Answer Everywhere(World& world, const Call& call) {
    return board(world, call);
}

template <Json (*board)(World&, const Call&)>
Answer Nearby(World& world, const Call& call) {
    Json nearby = board(world, call);
    nearby["leaderboard_info"] = {{"location", "Here"}};
    return nearby;
}

}  // namespace

Json PlayerRecord(const Player& player) {
    return {{"id", Id(&player)},           {"profile_name", player.name}, {"score", player.score},
            {"level", player.level},       {"avatar", player.avatar},     {"help_points", player.helpPoints},
            {"is_online", player.isOnline}};
}

std::vector<Family> ClanRequests() {
    const std::string team = R"("description": text or null, "min_level_to_join": int, "is_private": bool})";
    const std::string playerId = R"({"player_id": text})";
    return {{.base = "/token/",
             .shows = Shows::PlayerToken,
             .headers = {{"Accept-Language", "fa"}},
             .routes = {
                 {"GET player/info/", "", Me},
                 {"POST player/update/level/", R"({"level": int})", UpdateLevel},
                 {"GET player/<player>/profile/", "", Profile},
                 {"GET team/info/", "", MyTeam},
                 {"GET team/suggested/", "", SuggestTeams},
                 {"GET team/pending/", "", Pending},
                 {"GET team/?search=<search>", "", SearchTeams},
                 {"GET team/<team>/", "", TeamInfo},
                 {"GET team/<team>/members/", "", Members},
                 {"POST team/", R"({"avatar": text, "name": text, )" + team, CreateTeam},
                 {"POST team/update/", R"({"avatar": text, "name": null, )" + team, UpdateTeam},
                 {"POST team/leave/", "", LeaveTeam},
                 {"POST team/kick/", playerId, Kick},
                 {"POST team/request/join/", R"({"team_id": text})", AskToJoin},
                 {"POST team/request/accept/", playerId, AcceptRequest},
                 {"POST team/request/reject/", playerId, RejectRequest},
                 {"GET chat/", "", ReadChat},
                 {"POST chat/", R"({"message": text})", WriteChat},
                 {"POST chat/report/", R"({"message_id": text})", Report},
                 {"POST player/heart/request/", "", AskForLives},
                 {"POST player/heart/donate/", playerId, Donate},
                 {"GET player/heart/inbox/", "", ReadInbox},
                 {"POST player/heart/consume/", R"({"inbox_id": text, "help_numbers": int})", Consume},
                 {"GET leaderboard/player/", "", Everywhere<PlayerBoard>},
                 {"GET leaderboard/team/", "", Everywhere<TeamBoard>},
                 {"GET leaderboard/player/?location=true/", "", Nearby<PlayerBoard>},
                 {"GET leaderboard/team/?location=true/", "", Nearby<TeamBoard>},
             }}};
}

}  // namespace gameserver
