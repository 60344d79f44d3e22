#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Protocol.h"

// What the server keeps for players of the chicken farm: their progress, whom they have invited, and their raffle
// tickets. Survival's tickets, one for each finished step, are bought in the same way.
namespace gameserver {

namespace {

using Ticket = Event::Participant::Ticket;

Event& EventOf(World& world, const std::string& repetition) {
    if (Event* event = world.FindEvent(repetition)) return *event;
    throw Refused("Not found.", 404);
}

Event::Participant& PartIn(Event& event, Player& player) {
    const auto part = event.participants.find(&player);
    if (part == event.participants.end()) throw Refused("You do not take part in this event.");
    return part->second;
}

Json ToJson(const Ticket& ticket) { return {{"id", ticket.id}, {"key", ticket.prize}, {"ticket", ticket.code}}; }

Answer SetData(World& world, const Call& call) {
    PartIn(EventOf(world, call.body["repetition_uuid"]), call.Asker(world)).data = call.body["data"].dump();
    return Json::object();
}

Answer GetData(World& world, const Call& call) {
    const std::string& data = PartIn(EventOf(world, call["r"]), call.Asker(world)).data;
    return Json{{"data", data.empty() ? Json::object() : FromText(data)}};
}

Answer Referrals(World& world, const Call& call) {
    EventOf(world, call["r"]);
    Json friends = Json::array();
    for (const Player& player : world.players)
        if (player.invitedBy == &call.Asker(world) && !player.isDeleted)
            friends.push_back({{"id", player.id},
                               {"username", player.name},
                               {"avatar", player.avatar},
                               {"converted", player.hasPaid}});
    return Json{{"friends", friends}};
}

Answer Tickets(World& world, const Call& call) {
    Json tickets = Json::array();
    for (const Ticket& ticket : PartIn(EventOf(world, call["r"]), call.Asker(world)).tickets)
        tickets.push_back(ToJson(ticket));
    return Json{{"tickets", tickets}};
}

Answer BuyTicket(World& world, const Call& call) {
    Event& event = EventOf(world, call.body["repetition_uuid"]);
    Event::Participant& part = PartIn(event, call.Asker(world));
    if (event.StageAt(world.time) != EventStage::Active) throw Refused("The event does not run.");
    const int key = call.body["key"];
    const Json data = FromText(event.ownKeys);
    const Json prizes = data.value("prizes", Json::array());
    const bool isStep = key > 0 && key <= std::ssize(data.value("steps", Json::array()));
    if (!isStep && std::ranges::none_of(prizes, [key](const Json& prize) { return prize["key"] == key; }))
        throw Refused("Not found.", 404);
    if (const auto had = std::ranges::find(part.tickets, key, &Ticket::prize); isStep && had != part.tickets.end())
        return Json{{"ticket", ToJson(*had)}};
    const int number = static_cast<int>(part.tickets.size()) + 1;
    part.tickets.push_back({number, key, fmt::format("{:06}{:02}{:03}", call.Asker(world).id, key, number)});
    return Json{{"ticket", ToJson(part.tickets.back())}};
}

}  // namespace

std::vector<Family> FarmRequests() {
    return {{.base = "/token/",
             .shows = Shows::PlayerToken,
             .routes = {
                 {"POST player_event/set_data/",
                  R"({"repetition_uuid": text, "data": {"eggs": float, "farms": object}})", SetData},
                 {"GET player_event/<r>/get_data/", "", GetData},
                 {"GET player_event/<r>/referrals/", "", Referrals},
                 {"GET player_event/<r>/ticket/list/", "", Tickets},
                 {"POST player_event/ticket/purchase/", R"({"repetition_uuid": text, "key": int})", BuyTicket},
             }}};
}

}  // namespace gameserver
