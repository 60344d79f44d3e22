#pragma once

#include <optional>

#include "liveops/core/Leaderboards.h"

// A place on an event's board, a player's or a team's.
struct BoardPlace {
    int id = 0;
    int rank = 0;  // 0 if not on a board yet
    int score = 0;
    std::string name;
    std::string avatar = {};
    bool isMine = false;
};

// The places of a board, the best first, and the one that belongs to the player or his team. Only one place is marked
// as his, even if several share a rank. A board lags behind `ranking`, the answer to the points that were added last.
// So his score is the higher one of both, and he has a place even if the board does not list him yet.
//
//     BoardPlaces(score.Players(), score.Ranking())
struct BoardPlaces {
    BoardPlaces() = default;
    explicit BoardPlaces(const PlayersLeaderboard& board, const std::optional<RankingInfo>& ranking = {});
    explicit BoardPlaces(const TeamsLeaderboard& board, const std::optional<RankingInfo>& ranking = {});

    std::vector<BoardPlace> all;
    std::optional<BoardPlace> mine;  // the same as in `all` if it is listed; none if he has earned nothing

  private:
    void FindMine(const BoardPlace& onBoard, std::optional<BoardPlace> inRanking);
};
