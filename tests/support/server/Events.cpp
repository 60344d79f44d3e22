#include <algorithm>
#include <array>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"

// Live events of both kinds. The server's clock decides their stages.
namespace gameserver {

namespace {

// The player's part in an event, or null if he has not joined it.
const Event::Participant* PartIn(const Event& event, Player& player) {
    const auto part = event.participants.find(&player);
    return part == event.participants.end() ? nullptr : &part->second;
}

bool IsOnOffer(const World& world, const Event& event, Player& player) {
    const bool isForHim = player.team || !event.isForTeams;
    return isForHim && world.time >= event.preActiveStart && world.time < event.end && !PartIn(event, player);
}

void JoinEvent(World& world, Event& event, Player& player) {
    if (IsOnOffer(world, event, player))
        event.participants[&player] = {.joinTime = world.time, .league = event.firstLeague};
}

Json Metadata(const Event& event) {
    Json metadata = {{"eventRootType", event.rootType},
                     {"assetReferences", Json::array()},
                     {"generallyJoinable", event.generallyJoinable},
                     {"minLevelRequired", event.minLevelRequired}};
    metadata.update(FromText(event.ownKeys));
    return metadata;
}

// The older events: an entry for each event that the player has joined, and the data of all events by stage.

constexpr std::array StageNames = {"PRE_ACTIVE", "ACTIVE", "FINISHED", "TERMINATED"};

Json OlderInfo(const Event& event) {
    Json version = {{"configVersion", event.configVersion}};
    version.update(Metadata(event));
    return {{"id", event.id},
            {"name", event.name},
            {"clientEventType", event.dataType},
            {"preActiveStartTime", event.preActiveStart},
            {"startTime", event.start},
            {"endTime", event.end},
            {"repetitions", Json::array()},
            {"versionMetaData", {{"1-999999", version}}}};
}

Answer Lifetimes(World& world, Player& player) {
    Json entries = Json::array();
    Json infos = {{"JOINABLE", Json::array()}};
    for (const char* stage : StageNames) infos[stage] = Json::array();
    for (const Event& event : world.events) {
        if (event.api != Event::Api::Older) continue;
        const Event::Participant* part = PartIn(event, player);
        const char* stage = StageNames.at(static_cast<std::size_t>(event.StageAt(world.time)));
        if (IsOnOffer(world, event, player)) {
            infos["JOINABLE"].push_back(OlderInfo(event));
            infos["JOINABLE"].back()["eventRepetitionUuId"] = event.repetition;
        } else if (part && !part->isClosed) {
            infos[stage].push_back(OlderInfo(event));
            entries.push_back({{"eventId", event.id},
                               {"userEventStage", stage},
                               {"eventRepetitionUuId", event.repetition},
                               {"joinTime", part->joinTime}});
        }
    }
    return Json{
        {"msg", "ok"},
        {"data", {{"serverTime", world.time}, {"userEventInfo", {{"userEventData", entries}}}, {"eventInfos", infos}}}};
}

Answer OlderEvents(World& world, const Call& call) { return Lifetimes(world, call.Asker(world)); }

Answer JoinOlder(World& world, const Call& call) {
    Player& player = call.Asker(world);
    for (const Json& joined : call.body["userEventJoinData"])
        for (Event& event : world.events)
            if (event.api == Event::Api::Older && joined["eventId"] == event.id) JoinEvent(world, event, player);
    return Lifetimes(world, player);
}

Answer CloseOlder(World& world, const Call& call) {
    for (Event& event : world.events)
        if (call.body["eventReputationUuId"] == event.repetition && call.body["eventId"] == event.id)
            if (const auto part = event.participants.find(&call.Asker(world)); part != event.participants.end())
                part->second.isClosed = true;
    return Json{{"msg", "ok"}};
}

// The newer events come in one list.

Answer EventsOf(World& world, Player& player) {
    Json events = Json::array();
    for (const Event& event : world.events) {
        const Event::Participant* part = PartIn(event, player);
        if (event.api != Event::Api::Newer || (part ? part->isClosed : !IsOnOffer(world, event, player))) continue;
        events.push_back({{"life_time_stage", static_cast<int>(event.StageAt(world.time))},
                          {"join_status", part ? 1 : 0},
                          {"event_uuid", event.id},
                          {"repetition_uuid", event.repetition},
                          {"name", event.name},
                          {"client_event_type", event.dataType},
                          {"join_time", part ? part->joinTime : 0},
                          {"preactive_start_time", event.preActiveStart},
                          {"start_time", event.start},
                          {"end_time", event.end},
                          {"config_version", event.configVersion},
                          {"metadata", Metadata(event)}});
    }
    return Json{{"player_id", player.id}, {"server_time", world.time}, {"events", events}};
}

Answer NewerEvents(World& world, const Call& call) { return EventsOf(world, call.Asker(world)); }

Answer JoinNewer(World& world, const Call& call) {
    Player& player = call.Asker(world);
    for (const Json& repetition : call.body["repetition_uuid"])
        if (Event* event = world.FindEvent(repetition)) JoinEvent(world, *event, player);
    return EventsOf(world, player);
}

Answer ClaimNewer(World& world, const Call& call) {
    Event* event = world.FindEvent(call.body["repetition_uuid"]);
    if (!event || !PartIn(*event, call.Asker(world))) throw Refused("You do not take part in this event.");
    if (world.time < event->end) throw Refused("The event is not over.");
    event->participants.at(&call.Asker(world)).isClosed = true;
    return Json::object();
}

Answer PassSeason(World& world, const Call& call) {
    Event* season = world.FindEvent(call.body["season_pass_id"]);
    if (!season) throw Refused("Not found.", 404);
    season->passedBy.push_back(&call.Asker(world));
    return Json::object();
}

Answer CountSeasonParticipants(World& world, const Call& call) {
    const Event* event = world.FindEvent(call["r"]);
    return Json{{"participants_number", event ? event->participants.size() : 0}};
}

// Opponents for a race: the first few other players. Some of them may have no name yet.
Answer RandomPlayers(World& world, const Call& call) {
    constexpr std::size_t Opponents = 4;
    const Player& asker = call.Asker(world);
    Json players = Json::array();
    for (const Player& player : world.players)
        if (&player != &asker && !player.isDeleted && players.size() < Opponents)
            players.push_back({{"profile_name", player.name.empty() ? Json() : Json(player.name)}});
    return Json{{"players", players}};
}

}  // namespace

std::vector<Family> OlderEventRequests() {
    const std::string stages = "userEventStages=TERMINATED,FINISHED,ACTIVE,PRE_ACTIVE";
    const std::string closing = R"({"eventId": text, "globalUniqueId": text, "eventReputationUuId": text})";
    return {{.base = "/liveops/",
             .headers = {{"env", "prod or sandbox"},
                         {"gamePackageName", ""},
                         {"marketName", "CafeBazaar or GooglePlay or Myket"},
                         {"content-type", "application/json"}},
             .routes = {
                 {"GET get-with-event-data?globalUniqueId=<globalUniqueId>&" + stages, "", OlderEvents},
                 {"POST join?" + stages, R"({"globalUniqueId": text, "userEventJoinData": [{"eventId": text}]})",
                  JoinOlder},
                 {"POST claim-and-close", closing, CloseOlder},
                 {"POST close", closing, CloseOlder},
             }}};
}

std::vector<Family> EventRequests() {
    return {{.base = "/token/",
             .ending = "?client_version=<int>",
             .shows = Shows::PlayerToken,
             .routes =
                 {
                     {"GET event/", "", NewerEvents},
                     {"POST event/join/", R"({"repetition_uuid": [text]})", JoinNewer},
                     {"POST event/leaderboard/claim/", R"({"repetition_uuid": text})", ClaimNewer},
                 }},
            {.base = "/token/",
             .shows = Shows::PlayerToken,
             .routes = {
                 {"POST player_event/season_pass/", R"({"season_pass_id": text})", PassSeason},
                 {"GET player_event/season_pass/participants/?season_pass_id=<r>", "", CountSeasonParticipants},
                 {"GET player/random/", "", RandomPlayers},
             }}};
}

}  // namespace gameserver
