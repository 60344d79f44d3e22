#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "kit/Describe.h"
#include "liveops/core/BrisquelEventMetaData.h"

class BrisquelJWTFailureResponse;

enum class PlayerLeague { Wood = 1, Bronze = 2, Silver = 3, Gold = 4, Diamond = 5 };
constexpr bool MayGrow(PlayerLeague) { return true; }  // 0 is for players without a league

// The boards of events, as the server sends them.
struct PlayersLeaderboard {
    struct Leaderboard {
        static constexpr const char* Needed = "score";  // the key that an answer must have: see HttpResponse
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
    // Only in events where players compete on their own:
    int PlayerId = 0;
    PlayerLeague League{};     // 0 where there are no leagues
    int LeaderboardScore = 0;  // of everybody on the board together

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

// Where the player and his team stand after a score was counted. The server sends neither ids nor ranks here.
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
    Refusal = 3  // the server said no, so asking again does not help
};
ServerRequestingResult FetchServerRequestFailureResult(const BrisquelJWTFailureResponse& response);

enum class BoardTime { Current, Final };  // Final: of an event that is over

// Whether there is a server for the boards, reachable or not. Without one, the game does not mention them.
bool IsServerKnown();
// Whether the time is more than a guess. A device's clock may run ahead, so it is trusted only if there is no server.
bool IsTimeSure();

// The board of an event in which players compete on their own.
class PlayerEventBoard : public Living {
  public:
    explicit PlayerEventBoard(const BrisquelEventMetaData& event) : repetition(event.eventRepetitionUuId) {}

    void GetPlayerLeaderboard(BoardTime time, Delegate<const PlayersLeaderboard&> onSuccess,
                              Delegate<ServerRequestingResult> onFail);
    // `score` is added to the player's score; the answer is the new total.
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
