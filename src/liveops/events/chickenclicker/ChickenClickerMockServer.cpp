/*
 * Makes up friends, tickets and a board so that the event can be tried without a server. Switching
 * it on installs a script that leads parts of request paths to the methods here, which answer in
 * JSON. The tickets are invented at the first request that needs them and then kept, so a bought
 * ticket shows up in later lists.
 */
#include "liveops/events/chickenclicker/ChickenClickerMockServer.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Random.h"
#include "kit/ValueType.h"

namespace ChickenClicker {

namespace {

Random& Chance() { return Random::Shared(); }

}  // namespace

void ChickenClickerMockServer::SetMockBehaviour(bool enabled) {
    using Mock = ChickenClickerMockServer;
    main.Debug_SetServerMadeUp(enabled);
    // Both are dropped before the test, so that switching off ends the made-up answers and
    // switching on again starts with a new script and board.
    script.reset();
    board.reset();
    if (!enabled) return;
    script.emplace(data.eventRepetitionUuId,
                   std::vector<AnswerScript::Line>{{"player_event/set_data/", {*this, &Mock::Nothing}},
                                                   {"/referrals/", {*this, &Mock::Friends}},
                                                   {"/ticket/list/", {*this, &Mock::Tickets}},
                                                   {"/ticket/purchase/", {*this, &Mock::NewTicket}}});
    board.emplace(data, "_mock_" + data.eventRepetitionUuId + "_score");
}

void ChickenClickerMockServer::AddFriend() {
    friends.friends.push_back({.Id = Chance().Range(0, 10000),
                               .Username = fmt::format("user {}", Chance().Range(0, 10000)),
                               .Avatar = "UserAvatar_Default",
                               .Converted = Chance().Unit() < 0.5f});
}

std::string ChickenClickerMockServer::Friends(const HttpRequest<>&) { return ToJson(friends); }

// Prize 2 and number 5 give the id 20005 and, for user 123456, the code 12345602005. Numbers count
// from 0 within each prize, which keeps the ids apart as long as they stay below 10000.
ChickenClickerTicketModel ChickenClickerMockServer::MakeTicket(int prize, int number) {
    return {.Id = prize * 10000 + number,
            .Key = data.prizes.at(static_cast<std::size_t>(prize)).key,
            .Code = fmt::format("{:06}{:02}{:03}", userId, prize, number)};
}

void ChickenClickerMockServer::FillTickets() {
    // The user's number doubles as the mark that the tickets exist. It is drawn from 100000
    // upwards, so it cannot be 0 again.
    if (userId != 0) return;
    userId = Chance().Range(100000, 999900);
    // About half of the prizes start without tickets. The number is drawn once, as the loop
    // begins, and not again at each step.
    for (int prize = 0; prize < std::ssize(data.prizes); ++prize)
        for (int left = Chance().Unit() < 0.5f ? Chance().Range(0, 20) : 0, number = 0; number < left; ++number)
            tickets.tickets.push_back(MakeTicket(prize, number));
}

std::string ChickenClickerMockServer::Tickets(const HttpRequest<>&) {
    FillTickets();
    return ToJson(tickets);
}

std::string ChickenClickerMockServer::NewTicket(const HttpRequest<>& purchase) {
    // A purchase may come before any list was asked for. The starting tickets must exist by then,
    // or their numbers would clash with the new one.
    FillTickets();
    PurchaseTicketRequestBody asked;
    FromJson(purchase.body, asked);
    const auto prize = std::ranges::find(data.prizes, asked.key, &ChickenClickerPrize::key);
    if (prize == data.prizes.end()) return "{}";
    // The number held is also the next free number: three tickets have 0, 1 and 2, and the new one
    // gets 3.
    const auto held = std::ranges::count(tickets.tickets, asked.key, &ChickenClickerTicketModel::Key);
    tickets.tickets.push_back(MakeTicket(static_cast<int>(prize - data.prizes.begin()), static_cast<int>(held)));
    return ToJson(PurchaseTicketResponseBody{tickets.tickets.back()});
}

}  // namespace ChickenClicker
