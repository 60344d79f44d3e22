/*
 * Fetches the player and team leaderboards, global or regional, with one shared template. Each
 * public method names the places in the models to fill and the path to ask; Refresh reads the
 * answer and copies its rows, rank and score there.
 */
#include "clan/client/LeaderboardController.h"

#include <type_traits>

#include "kit/Ordered.h"
#include "kit/ValueType.h"

namespace Clan {

namespace {

struct LeaderboardInfo {
    std::string location;

    void Describe(Fields& field) { field("location", location); }
};

template <class TRow>
struct LeaderboardResponseBody {
    OrderedMap<std::string, TRow> top;  // their order counts, the keys do not
    std::string myRank;
    int myScore = 0;
    LeaderboardInfo info;

    void Describe(Fields& field) {
        // Players and teams come in the same structure under different field names: for
        // LeaderboardTeam the rank is in "team_rank", for LeaderboardUser in "player_rank".
        constexpr bool isOfTeams = std::is_same_v<TRow, LeaderboardTeam>;
        field(isOfTeams ? "top_teams" : "top_players", top);
        field(isOfTeams ? "team_rank" : "player_rank", myRank);
        field(isOfTeams ? "team_score" : "player_score", myScore);
        field("leaderboard_info", info);
    }
};

// Where the models keep a board.
template <class TRow>
struct Board {
    // A reference, like the two below, so a copy of a Board still writes to the models.
    std::vector<TRow>& rows;
    std::string& myRank;
    int& myScore;
    std::string* location = nullptr;  // of a regional one
};

template <class TRow>
void Refresh(Board<TRow> board, RequestController& requests, std::string path, OnSuccess onSuccess, OnFail onFail) {
    // The board is copied into the callback, which may outlast this call. The models it refers to
    // must still exist when the answer comes.
    const auto take = [board](const LeaderboardResponseBody<TRow>& answer) {
        // The new rows are appended one by one, so without this they would follow the old ones.
        board.rows.clear();
        for (const auto& [key, row] : answer.top) board.rows.push_back(row);
        board.myRank = answer.myRank;
        board.myScore = answer.myScore;
        // A global board passes no location, so the one stored by a regional fetch stays.
        if (board.location) *board.location = answer.info.location;
    };
    requests.Send<LeaderboardResponseBody<TRow>>(HttpRequest<>(std::move(path)), take, std::move(onSuccess),
                                                 std::move(onFail));
}

}  // namespace

void LeaderboardController::RefreshPlayerGlobalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    // The row type is deduced from the list of rows: LeaderboardUser here, LeaderboardTeam for the
    // teams below.
    Refresh(Board{players.topGlobalPlayers, players.myRank, players.myScore}, requests, "leaderboard/player/",
            std::move(onSuccess), std::move(onFail));
}

void LeaderboardController::RefreshPlayerRegionalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    Refresh(Board{players.topRegionalPlayers, players.myRank, players.myScore, &players.location}, requests,
            "leaderboard/player/?location=true/", std::move(onSuccess), std::move(onFail));
}

void LeaderboardController::RefreshTeamGlobalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    Refresh(Board{teams.topGlobalTeams, teams.myTeamRank, teams.myTeamScore}, requests, "leaderboard/team/",
            std::move(onSuccess), std::move(onFail));
}

void LeaderboardController::RefreshTeamRegionalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    Refresh(Board{teams.topRegionalTeams, teams.myTeamRank, teams.myTeamScore, &teams.location}, requests,
            "leaderboard/team/?location=true/", std::move(onSuccess), std::move(onFail));
}

}  // namespace Clan
