#include "clan/client/LeaderboardController.h"

#include "kit/Ordered.h"
#include "kit/ValueType.h"

namespace Clan {

namespace {

// Entries are shown in the order in which they come; their keys say nothing.
template <class T>
std::vector<T> EntriesOf(const OrderedMap<std::string, T>& entries) {
    std::vector<T> list;
    for (const auto& [key, entry] : entries) list.push_back(entry);
    return list;
}

struct LeaderboardInfo {
    std::string location;

    void Describe(Fields& field) { field("location", location); }
};

struct PlayerLeaderboardResponseBody {
    OrderedMap<std::string, LeaderboardUser> topPlayers;
    std::string playerRank;
    int playerScore = 0;
    LeaderboardInfo info;

    void Describe(Fields& field) {
        field("top_players", topPlayers);
        field("player_rank", playerRank);
        field("player_score", playerScore);
        field("leaderboard_info", info);
    }
};

struct TeamLeaderboardResponseBody {
    OrderedMap<std::string, LeaderboardTeam> topTeams;
    std::string teamRank;
    int teamScore = 0;
    LeaderboardInfo info;

    void Describe(Fields& field) {
        field("top_teams", topTeams);
        field("team_rank", teamRank);
        field("team_score", teamScore);
        field("leaderboard_info", info);
    }
};

}  // namespace

void LeaderboardController::RefreshPlayerGlobalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    const auto take = [this](const PlayerLeaderboardResponseBody& answer) {
        players.topGlobalPlayers = EntriesOf(answer.topPlayers);
        players.myRank = answer.playerRank;
        players.myScore = answer.playerScore;
    };
    requests.Send<PlayerLeaderboardResponseBody>(HttpRequest<>("leaderboard/player/"), take, std::move(onSuccess),
                                                 std::move(onFail));
}

void LeaderboardController::RefreshPlayerRegionalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    const auto take = [this](const PlayerLeaderboardResponseBody& answer) {
        players.topRegionalPlayers = EntriesOf(answer.topPlayers);
        players.myRank = answer.playerRank;
        players.myScore = answer.playerScore;
        players.location = answer.info.location;
    };
    requests.Send<PlayerLeaderboardResponseBody>(HttpRequest<>("leaderboard/player/?location=true/"), take,
                                                 std::move(onSuccess), std::move(onFail));
}

void LeaderboardController::RefreshTeamGlobalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    const auto take = [this](const TeamLeaderboardResponseBody& answer) {
        teams.topGlobalTeams = EntriesOf(answer.topTeams);
        teams.myTeamRank = answer.teamRank;
        teams.myTeamScore = answer.teamScore;
    };
    requests.Send<TeamLeaderboardResponseBody>(HttpRequest<>("leaderboard/team/"), take, std::move(onSuccess),
                                               std::move(onFail));
}

void LeaderboardController::RefreshTeamRegionalLeaderboard(OnSuccess onSuccess, OnFail onFail) {
    const auto take = [this](const TeamLeaderboardResponseBody& answer) {
        teams.topRegionalTeams = EntriesOf(answer.topTeams);
        teams.myTeamRank = answer.teamRank;
        teams.myTeamScore = answer.teamScore;
        teams.location = answer.info.location;
    };
    requests.Send<TeamLeaderboardResponseBody>(HttpRequest<>("leaderboard/team/?location=true/"), take,
                                               std::move(onSuccess), std::move(onFail));
}

}  // namespace Clan
