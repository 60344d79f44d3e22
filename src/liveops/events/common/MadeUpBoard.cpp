#include "liveops/events/common/MadeUpBoard.h"

#include <fmt/format.h>

#include "foundation/base/MathExtra.h"
#include "kit/ValueType.h"

namespace {

constexpr int PlayerCount = 34;
constexpr int OwnId = 2;
constexpr int GroupScoreFactor = 100;  // the score of the whole group, as a multiple of the player's
constexpr float SuccessRate = 0.7f;
constexpr int NoConnection = 503;

struct AddedScore {
    int points = 0;

    void Describe(Fields& field) { field("player_score", points); }
};

PlayersLeaderboard::Leaderboard MakePlayer(int id, int score) {
    return {.Id = id, .Score = score, .Username = fmt::format("Player {}", id), .Avatar = "UserAvatar_Default"};
}

}  // namespace

MadeUpBoard::MadeUpBoard(const BrisquelEventMetaData& event, std::string_view scoreKey)
    : score(scoreKey),
      answers(event.eventRepetitionUuId,
              {{"leaderboard/update_score/", {*this, &MadeUpBoard::AddScore}},
               {"/leaderboard/", {*this, &MadeUpBoard::Board}}},
              SuccessRate, NoConnection) {}

void MadeUpBoard::Reset() {
    score.Set(0);
    isSendingNegative = false;
}

std::string MadeUpBoard::AddScore(const HttpRequest<>& request) {
    AddedScore added;
    FromJson(request.body, added);
    score.Set(score.Get() + added.points);
    return ToJson(MakePlayer(OwnId, score.Get()));
}

std::string MadeUpBoard::Board(const HttpRequest<>&) const {
    PlayersLeaderboard board{.Players = {},
                             .PlayerUsername = MakePlayer(OwnId, 0).Username,
                             .PlayerPosition = -1,
                             .PlayerScore = score.Get(),
                             .PlayerId = OwnId,
                             .League = PlayerLeague(Random::Shared().Range(1, 6)),
                             .LeaderboardScore = score.Get() * GroupScoreFactor};
    for (int id = 1; id <= PlayerCount; ++id)
        if (id != OwnId || !isSendingNegative) board.Players.push_back(MakePlayer(id, 10 * (PlayerCount - id)));
    MathExtra::Shuffle(board.Players, Random::Shared());
    for (int i = 0; i < int(board.Players.size()); ++i) {
        board.Players[i].Rank = i + 1;
        if (board.Players[i].Id != OwnId) continue;
        board.Players[i].Score = score.Get();
        board.PlayerPosition = i + 1;
    }
    return ToJson(board);
}
