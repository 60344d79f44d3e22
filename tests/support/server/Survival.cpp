#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/server/Contests.h"
#include "tests/support/server/Protocol.h"

// Survival: a player gets a ticket for each finished step, and all who have one for the last step share the pot.
namespace gameserver {

namespace {

constexpr int Steps = 3;
constexpr int BoardsInAStep = 3;

Json Step(int index, std::int64_t length) {
    Json ways = Json::array(), boards = Json::array();
    for (int from = 0; from < index; ++from)
        ways.push_back({{"identifier", fmt::format("survival_{}_{}", from, index)},
                        {"sku", fmt::format("survival_{}_{}", from, index)}});
    for (int board = 0; board < BoardsInAStep; ++board)
        boards.push_back({{"resourcePath", fmt::format("levels/level{}", 11 + index * BoardsInAStep + board)}});
    return {{"eventLength", length},
            {"grandPrize", 2000 * (index + 1)},
            {"votes", {120 - index, 80 + index}},
            {"reviveOverStep", ways},
            {"rewards", {{{"reward", "CoinReward"}, {"count", 50 * (index + 1)}}}},
            {"boards", boards}};
}

Answer TicketsOfStep(World& world, const Call& call) {
    Event* event = world.FindEvent(call["r"]);
    if (!event) throw Refused("Not found.", 404);
    const auto ticketOf = [key = call["int"]](const Event::Participant& part) {
        return std::ranges::find(part.tickets, std::stoi(key), &Event::Participant::Ticket::prize);
    };
    Json own = Json::array();
    int participants = 0;
    for (const auto& [player, part] : event->participants) {
        const auto ticket = ticketOf(part);
        if (ticket == part.tickets.end()) continue;
        ++participants;
        if (player == &call.Asker(world))
            own.push_back({{"id", ticket->id}, {"key", ticket->prize}, {"ticket", ticket->code}});
    }
    return Json{{"tickets", own}, {"participants_number", participants}};
}

}  // namespace

Event& AddSurvival(World& world, std::int64_t stepLength) {
    Json steps = Json::array();
    for (int index = 0; index < Steps; ++index) steps.push_back(Step(index, stepLength));
    const Json data = {
        {"originTime", world.time},
        {"maxCoin", 1'000'000},
        {"lotteryText", "Keep your code for the draw!"},
        {"lotteryRewardText", "One survivor wins a weekend by the lake."},
        {"infoUrl", "https://example.org/survival"},
        {"preStep",
         {{"eventLength", stepLength},
          {"popupUrl", "https://example.org/survival"},
          {"popupDescription", "The pond opens soon. Come back in time!"}}},
        {"postStep",
         {{"eventLength", 2 * stepLength}, {"voteTexts", {"Share", "Keep"}}, {"voteResultTexts", {"shared", "kept"}}}},
        {"steps", steps}};
    return world.AddEvent({.id = "SquidGame",
                           .name = "Survival",
                           .dataType = "Zoror3.LiveOps.SquidGame.Data.SquidGameMetaData",
                           .rootType = "Zoror3.LiveOps.SquidGame.Game.SquidGameEventRoot",
                           .end = world.time + (Steps + 3) * stepLength,
                           .ownKeys = JsonText(data)});
}

std::vector<Family> SurvivalRequests() {
    return {{.base = "/token/",
             .shows = Shows::PlayerToken,
             .routes = {{"GET player_event/<r>/ticket/list/?key=<int>", "", TicketsOfStep}}}};
}

}  // namespace gameserver
