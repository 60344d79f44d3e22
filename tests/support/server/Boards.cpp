#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"
#include "tests/support/server/Ranking.h"

// Leaderboards of the newer live events. An event that is over gives the same answers as its final board.
namespace gameserver {

namespace {

// Finds the event and brings its board up to date. Boards are computed only now and then, and once more at the end.
Event& EventOf(World& world, const std::string& repetition) {
    Event* event = world.FindEvent(repetition);
    if (!event) throw Refused("Not found.", 404);
    if (event->IsFinalCountDue(world.time) || world.time >= event->lastCount + world.secondsBetweenCounts)
        event->Count(world.time);
    return *event;
}

using Score = std::optional<int> Event::Participant::*;

Ranking<Player> PlayersOf(const Event& event, Score score = &Event::Participant::countedScore) {
    Ranking<Player> ranking;
    for (const auto& [player, part] : event.participants)
        if (part.*score) ranking.Add(player, *(part.*score));
    return ranking;
}

Team* TeamOf(const Event& event, Player& player) {
    const auto part = event.participants.find(&player);
    return part == event.participants.end() ? player.team : part->second.finalTeam.value_or(player.team);
}

Ranking<Team> TeamsOf(const Event& event, Score score = &Event::Participant::countedScore) {
    OrderedMap<Team*, int> totals;
    for (const auto& [player, points] : PlayersOf(event, score))
        if (Team* team = TeamOf(event, *player)) totals[team] += points;
    Ranking<Team> ranking;
    for (const auto& [team, total] : totals) ranking.Add(team, total);
    return ranking;
}

template <class T>
int PositionOrNone(const Ranking<T>& ranking, const T* who) {
    const int position = ranking.PositionOf(who);
    return position ? position : -1;
}

// Boards of player events and of team events have different rows, with different keys.
Answer PlayerBoard(World& world, const Call& call) {
    const Event& event = EventOf(world, call["r"]);
    Player& asker = call.Asker(world);
    const Ranking<Player> ranking = PlayersOf(event);
    Json rows = Json::array();
    int total = 0;
    for (const auto& [player, score] : ranking) {
        total += score;
        rows.push_back({{"profile_name", player->name},
                        {"avatar", player->avatar},
                        {"id", player->id},
                        {"score", score},
                        {"rank", ranking.PositionOf(player)}});
    }
    const auto part = event.participants.find(&asker);
    return Json{{"player_rank_data", rows},
                {"username", asker.name},
                {"position", PositionOrNone(ranking, &asker)},
                {"score", ranking.ScoreOf(&asker)},
                {"player_id", asker.id},
                {"league", part == event.participants.end() ? 1 : part->second.league},
                {"leaderboard_score", total}};
}

Answer TeamEventPlayerBoard(World& world, const Call& call) {
    Player& asker = call.Asker(world);
    const Ranking<Player> ranking = PlayersOf(EventOf(world, call["r"]));
    Json rows = Json::array();
    for (const auto& [player, score] : ranking)
        rows.push_back({{"username", player->name},
                        {"avatar", player->avatar},
                        {"player_id", player->id},
                        {"score", score},
                        {"rank", ranking.PositionOf(player)}});
    return Json{{"player_rank_data", rows},
                {"username", asker.name},
                {"position", PositionOrNone(ranking, &asker)},
                {"score", ranking.ScoreOf(&asker)}};
}

Answer TeamEventTeamBoard(World& world, const Call& call) {
    const Event& event = EventOf(world, call["r"]);
    const Team* own = TeamOf(event, call.Asker(world));
    const Ranking<Team> ranking = TeamsOf(event);
    Json rows = Json::array();
    for (const auto& [team, score] : ranking)
        rows.push_back({{"name", team->name},
                        {"avatar", team->avatar},
                        {"team_id", team->id},
                        {"score", score},
                        {"rank", ranking.PositionOf(team)}});
    return Json{{"team_rank_data", rows},
                {"name", own ? own->name : ""},
                {"position", PositionOrNone(ranking, own)},
                {"score", ranking.ScoreOf(own)}};
}

// The game sends the points since its last report, and is told the new total.
int AddScore(World& world, const Call& call) {
    Event& event = EventOf(world, call.body["repetition_uuid"]);
    const auto part = event.participants.find(&call.Asker(world));
    if (part == event.participants.end()) throw Refused("You do not take part in this event.");
    if (event.StageAt(world.time) != EventStage::Active) throw Refused("The event does not run.");
    const int total = part->second.score.value_or(0) + call.body["player_score"].get<int>();
    part->second.score = total;
    return total;
}

Answer UpdatePlayerScore(World& world, const Call& call) {
    const Player& player = call.Asker(world);
    const int total = AddScore(world, call);
    return Json{{"profile_name", player.name}, {"avatar", player.avatar}, {"score", total}};
}

Answer UpdateTeamScore(World& world, const Call& call) {
    const Player& player = call.Asker(world);
    if (!player.team) throw Refused("You are in no team.");
    const int total = AddScore(world, call);
    const Event& event = EventOf(world, call.body["repetition_uuid"]);
    const int teamTotal = TeamsOf(event, &Event::Participant::score).ScoreOf(player.team);
    return Json{{"player", {{"profile_name", player.name}, {"avatar", player.avatar}, {"score", total}}},
                {"team", {{"name", player.team->name}, {"avatar", player.team->avatar}, {"score", teamTotal}}}};
}

}  // namespace

std::vector<Family> BoardRequests() {
    const std::string score = R"({"repetition_uuid": text, "player_score": int})";
    return {{.base = "/token/",
             .ending = "?client_version=<int>",
             .shows = Shows::PlayerToken,
             .routes = {
                 {"GET player_event/<r>/leaderboard/", "", PlayerBoard},
                 {"GET player_event/<r>/leaderboard/history/", "", PlayerBoard},
                 {"POST player_event/leaderboard/update_score/", score, UpdatePlayerScore},
                 {"GET team_event/<r>/leaderboard/player/", "", TeamEventPlayerBoard},
                 {"GET team_event/<r>/leaderboard/player/history/", "", TeamEventPlayerBoard},
                 {"GET team_event/<r>/leaderboard/team/", "", TeamEventTeamBoard},
                 {"GET team_event/<r>/leaderboard/team/history/", "", TeamEventTeamBoard},
                 {"POST team_event/leaderboard/update_score/", score, UpdateTeamScore},
             }}};
}

}  // namespace gameserver
