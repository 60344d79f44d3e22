#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Describe.h"
#include "liveops/core/BrisquelEventMetaData.h"

class BrisquelJWTFailureResponse;

enum class PlayerLeague { Wood = 1, Bronze = 2, Silver = 3, Gold = 4, Diamond = 5 };

// The boards of events, as the server sends them.
struct PlayersLeaderboard {
    struct Leaderboard {
        static constexpr const char* Needed = "score";
        int Id = 0;
        int Rank = 0;
        int Score = 0;
        std::string Username;
        std::string Avatar;

        void Describe(Fields& field);
    };

    static constexpr const char* Needed = "player_rank_data";
    std::vector<Leaderboard> Players;
    std::string PlayerUsername;
    int PlayerPosition = 0;  // negative: not on the board
    int PlayerScore = 0;
    // Only where players compete by themselves:
    int PlayerId = 0;
    PlayerLeague League{};     // none of them where there are no leagues
    int LeaderboardScore = 0;  // of all on the board

    void Describe(Fields& field);
};

struct TeamsLeaderboard {
    struct Leaderboard {
        int Id = 0;
        int Rank = 0;
        int Score = 0;
        std::string Name;
        std::string Avatar;

        void Describe(Fields& field);
    };

    static constexpr const char* Needed = "team_rank_data";
    std::vector<Leaderboard> Teams;
    std::string TeamName;
    int TeamRank = 0;
    int TeamScore = 0;

    void Describe(Fields& field);
};

// Where the player and his team stand after a score was counted. The server tells neither ids nor ranks here.
struct RankingInfo {
    static constexpr const char* Needed = "player";
    PlayersLeaderboard::Leaderboard PlayerLeaderboard;
    TeamsLeaderboard::Leaderboard TeamLeaderboard;

    void Describe(Fields& field);
};

enum class ServerRequestingResult {
    Success = 0,
    ServerFailure = 1,
    InternetNotConnected = 2,
    Refusal = 3  // the server has said no; after a failure it may say something else
};
ServerRequestingResult FetchServerRequestFailureResult(const BrisquelJWTFailureResponse& response);

enum class BoardTime { Current, Final };  // of an event that is over

// The server that has the boards, whether it can be reached now or not. Without one the game need not speak of them.
bool IsServerKnown();

// The board of an event in which players compete by themselves.
class PlayerEventBoard : public Living {
  public:
    explicit PlayerEventBoard(const BrisquelEventMetaData& event) : repetition(event.eventRepetitionUuId) {}

    void GetPlayerLeaderboard(BoardTime time, Delegate<const PlayersLeaderboard&> onSuccess,
                              Delegate<ServerRequestingResult> onFail);
    // By how much it has grown; the answer is the new total.
    void UpdatePlayerScore(int score, Delegate<const PlayersLeaderboard::Leaderboard&> onSuccess,
                           Delegate<ServerRequestingResult> onFail);

  private:
    const std::string repetition;
};

// The boards of an event in which teams compete.
class TeamEventBoard : public Living {
  public:
    explicit TeamEventBoard(const BrisquelEventMetaData& event) : repetition(event.eventRepetitionUuId) {}

    void GetPlayerLeaderboard(BoardTime time, Delegate<const PlayersLeaderboard&> onSuccess,
                              Delegate<ServerRequestingResult> onFail);
    void GetTeamLeaderboard(BoardTime time, Delegate<const TeamsLeaderboard&> onSuccess,
                            Delegate<ServerRequestingResult> onFail);
    void UpdatePlayerScore(int score, Delegate<const RankingInfo&> onSuccess, Delegate<ServerRequestingResult> onFail);

  private:
    const std::string repetition;
};
