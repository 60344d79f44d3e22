#include "liveops/events/chickenclicker/ChickenClickerMockServer.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/PersistentTypes.h"
#include "kit/Random.h"
#include "kit/ValueType.h"
#include "liveops/core/Leaderboards.h"

namespace ChickenClicker {

namespace {

constexpr int MadeUpPlayers = 34;

Random& Chance() { return Random::Shared(); }

PersistentInt ScoreOf(const ChickenClickerEventMetaData& data) {
    return PersistentInt("_mock_" + data.eventRepetitionUuId + "_score");
}

struct ScoreUpdate {
    void Describe(Fields& field) { field("player_score", score); }
    int score = 0;
};

}  // namespace

void ChickenClickerMockServer::SetMockBehaviour(bool enabled) {
    using Mock = ChickenClickerMockServer;
    script.reset();
    if (!enabled) return;
    script.emplace(data.eventRepetitionUuId,
                   std::vector<AnswerScript::Line>{{"player_event/set_data/", {*this, &Mock::Nothing}},
                                                   {"/referrals/", {*this, &Mock::Friends}},
                                                   {"/ticket/list/", {*this, &Mock::Tickets}},
                                                   {"/ticket/purchase/", {*this, &Mock::NewTicket}},
                                                   {"/leaderboard/update_score/", {*this, &Mock::NewScore}},
                                                   {"/leaderboard/", {*this, &Mock::Board}}});
}

void ChickenClickerMockServer::AddFriend() {
    friends.friends.push_back({.Id = Chance().Range(0, 10000),
                               .Username = fmt::format("user {}", Chance().Range(0, 10000)),
                               .Converted = Chance().Unit() < 0.5f});
}

std::string ChickenClickerMockServer::Friends(const HttpRequest<>&) { return ToJson(friends); }

ChickenClickerTicketModel ChickenClickerMockServer::MakeTicket(int prize, int number) {
    return {.Id = prize * 10000 + number,
            .Key = data.prizes.at(static_cast<std::size_t>(prize)).key,
            .Code = fmt::format("{:06}{:02}{:03}", userId, prize, number)};
}

void ChickenClickerMockServer::FillTickets() {
    if (userId != 0) return;
    userId = Chance().Range(100000, 999900);
    for (int prize = 0; prize < std::ssize(data.prizes); ++prize)
        for (int left = Chance().Unit() < 0.5f ? Chance().Range(0, 20) : 0, number = 0; number < left; ++number)
            tickets.tickets.push_back(MakeTicket(prize, number));
}

std::string ChickenClickerMockServer::Tickets(const HttpRequest<>&) {
    FillTickets();
    return ToJson(tickets);
}

std::string ChickenClickerMockServer::NewTicket(const HttpRequest<>& purchase) {
    FillTickets();
    PurchaseTicketRequestBody asked;
    FromJson(purchase.body, asked);
    const auto prize = std::ranges::find(data.prizes, asked.key, &ChickenClickerPrize::key);
    if (prize == data.prizes.end()) return "{}";
    const auto held = std::ranges::count(tickets.tickets, asked.key, &ChickenClickerTicketModel::Key);
    tickets.tickets.push_back(MakeTicket(static_cast<int>(prize - data.prizes.begin()), static_cast<int>(held)));
    return ToJson(PurchaseTicketResponseBody{tickets.tickets.back()});
}

std::string ChickenClickerMockServer::Board(const HttpRequest<>&) {
    PlayersLeaderboard board;
    for (int rank = 1; rank <= MadeUpPlayers; ++rank) {
        PlayersLeaderboard::Leaderboard& player = board.Players.emplace_back();
        player.Id = player.Rank = rank;
        player.Score = (MadeUpPlayers - rank) * 1000 + Chance().Range(0, 1000);
        player.Username = fmt::format("user {}", Chance().Range(0, 10000));
    }
    board.PlayerUsername = board.Players.at(1).Username;
    board.PlayerPosition = board.PlayerId = 2;
    board.PlayerScore = board.Players.at(1).Score = ScoreOf(data).Get();
    return ToJson(board);
}

std::string ChickenClickerMockServer::NewScore(const HttpRequest<>& update) {
    ScoreUpdate added;
    FromJson(update.body, added);
    const PersistentInt score = ScoreOf(data);
    score.Set(score.Get() + added.score);
    return fmt::format(R"({{"score": {}}})", score.Get());
}

}  // namespace ChickenClicker
