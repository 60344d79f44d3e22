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

// By the id. Boards of events in which teams compete tell none, and there the name decides among those of one rank; who
// has changed it since is the first of them.
void BoardPlaces::FindMine(const BoardPlace& asTold, std::optional<BoardPlace> asCounted) {
    const auto hasId = [&](const BoardPlace& place) { return asTold.id != 0 && place.id == asTold.id; };
    const auto hasRank = [&](const BoardPlace& place) { return asTold.id == 0 && place.rank == asTold.rank; };
    const auto hasName = [&](const BoardPlace& place) { return hasRank(place) && place.name == asTold.name; };
    auto found = std::ranges::find_if(all, hasId);
    if (found == all.end()) found = std::ranges::find_if(all, hasName);
    if (found == all.end()) found = std::ranges::find_if(all, hasRank);

    if (found == all.end() && asTold.rank <= 0 && !asCounted) return;
    BoardPlace own = found != all.end() ? *found : asTold.rank > 0 ? asTold : *asCounted;
    own.isMine = true;
    if (own.rank == 0) own.rank = std::max(asTold.rank, 0);  // a row may leave it out
    if (asCounted) own.score = std::max(own.score, asCounted->score);
    if (own.avatar.empty() && asCounted) own.avatar = asCounted->avatar;
    if (found != all.end()) *found = own;
    mine = std::move(own);
}
