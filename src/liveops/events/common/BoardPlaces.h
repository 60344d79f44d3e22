#pragma once

#include <optional>

#include "liveops/core/Leaderboards.h"

// A place on an event's board, a player's or a team's.
struct BoardPlace {
    int id = 0;
    int rank = 0;  // 0 for whoever is on no board yet
    int score = 0;
    std::string name;
    std::string avatar = {};
    bool isMine = false;
};

// Who stands on a board, the best first, and where the player does, or his team: exactly one place is his, also where
// several share a rank, and he has one before the server counts anew. Boards lag behind, so his own score is the one
// that the server told last.
//
//     BoardPlaces(score.Players(), score.Ranking())
struct BoardPlaces {
    BoardPlaces() = default;
    explicit BoardPlaces(const PlayersLeaderboard& board, const std::optional<RankingInfo>& ranking = {});
    explicit BoardPlaces(const TeamsLeaderboard& board, const std::optional<RankingInfo>& ranking = {});

    std::vector<BoardPlace> all;
    std::optional<BoardPlace> mine;  // as in the list, if it is there; none for who has earned nothing

  private:
    void FindMine(const BoardPlace& asTold, std::optional<BoardPlace> asCounted);
};
