#include "liveops/events/common/BoardPlaces.h"

#include <algorithm>

namespace {

BoardPlace PlaceOf(const PlayersLeaderboard::Leaderboard& player) {
    return {player.Id, player.Rank, player.Score, player.Username, player.Avatar};
}
BoardPlace PlaceOf(const TeamsLeaderboard::Leaderboard& team) {
    return {team.Id, team.Rank, team.Score, team.Name, team.Avatar};
}

}  // namespace

BoardPlaces::BoardPlaces(const PlayersLeaderboard& board, const std::optional<RankingInfo>& ranking) {
    for (const PlayersLeaderboard::Leaderboard& player : board.Players) all.push_back(PlaceOf(player));
    FindMine({board.PlayerId, board.PlayerPosition, board.PlayerScore, board.PlayerUsername},
             ranking ? std::optional(PlaceOf(ranking->PlayerLeaderboard)) : std::nullopt);
}

BoardPlaces::BoardPlaces(const TeamsLeaderboard& board, const std::optional<RankingInfo>& ranking) {
    for (const TeamsLeaderboard::Leaderboard& team : board.Teams) all.push_back(PlaceOf(team));
    FindMine({0, board.TeamRank, board.TeamScore, board.TeamName},
             ranking ? std::optional(PlaceOf(ranking->TeamLeaderboard)) : std::nullopt);
}

// Finds the player's place by his id. The boards of team events contain no id, so there the name decides among the
// places with his rank. If the name has changed since, the first of them is taken.
void BoardPlaces::FindMine(const BoardPlace& onBoard, std::optional<BoardPlace> inRanking) {
    const auto hasId = [&](const BoardPlace& place) { return onBoard.id != 0 && place.id == onBoard.id; };
    const auto hasRank = [&](const BoardPlace& place) { return onBoard.id == 0 && place.rank == onBoard.rank; };
    const auto hasName = [&](const BoardPlace& place) { return hasRank(place) && place.name == onBoard.name; };
    auto found = std::ranges::find_if(all, hasId);
    if (found == all.end()) found = std::ranges::find_if(all, hasName);
    if (found == all.end()) found = std::ranges::find_if(all, hasRank);

    if (found == all.end() && onBoard.rank <= 0 && !inRanking) return;
    BoardPlace own = found != all.end() ? *found : onBoard.rank > 0 ? onBoard : *inRanking;
    own.isMine = true;
    if (own.rank == 0) own.rank = std::max(onBoard.rank, 0);  // the row may lack its rank
    if (inRanking) own.score = std::max(own.score, inRanking->score);
    if (own.avatar.empty() && inRanking) own.avatar = inRanking->avatar;
    if (found != all.end()) *found = own;
    mine = std::move(own);
}
