#pragma once

#include <string>
#include <vector>

#include "kit/Delegate.h"
#include "social/ChallengeData.h"

// Why a request of the neighbours' challenge failed.
struct NCFailureResult {
    enum class Kind {
        InternalServerError,
        TimeOut,
        NoInternetConnection,
        NoChallengeIsActiveForGame,
        PlayerBanned,
        ChallengeFinished,
        RewardAlreadyClaimed
    };

    Kind kind = Kind::InternalServerError;
    // Set for TimeOut and NoInternetConnection: sends the same request again, with the same callbacks.
    Delegate<> retryAction = {};
    Delegate<> giveUpAction = {};                             // called if the player does not want to try again now
    std::vector<ChallengeRankingReward> rankingRewards = {};  // set if the prize was claimed before
};

struct IncrementLevelScoreResult {
    int totalScore = 0;
    int rank = 0;
};
struct LeaderBoardResult {
    std::vector<LeaderboardRanking> rankings;
    int playerRank = 0;
    int playerScore = 0;
    int totalUsersInChallenge = 0;
    int totalUserWithNonZeroScoreInChallenge = 0;
};
struct PlayerRelevantChallengesResult {
    std::vector<std::string> currentActiveChallengesName;
    std::vector<std::string> notClaimedChallengesName;
};

// What the game server can be asked about the challenges. Each request tells one of its two callbacks, once.
namespace NCServer {

template <class Result>
using Success = Delegate<const Result&>;
using Failure = Delegate<const NCFailureResult&>;
using Names = std::vector<std::string>;
using RankingRewards = std::vector<ChallengeRankingReward>;
using Rankings = std::vector<LeaderboardRanking>;

void AllChallenges(bool activeChallengesOnly, Success<std::vector<ChallengeData>> onSuccess, Failure onFailure);
void OneChallenge(const std::string& name, Success<ChallengeData> onSuccess, Failure onFailure);
void LeaderBoardRankings(const std::string& name, Success<Rankings> onSuccess, Failure onFailure);

// About the player
void PlayerRelevantChallenges(Success<PlayerRelevantChallengesResult> onSuccess, Failure onFailure);
void PlayerChallenges(bool isActive, bool isClaimed, Success<Names> onSuccess, Failure onFailure);
void Register(const std::string& name, Success<std::string> onSuccess, Failure onFailure);
void IncrementLevelScore(int score, const std::string& name, Success<IncrementLevelScoreResult> onSuccess,
                         Failure onFailure);
void LeaderBoard(const std::string& name, Success<LeaderBoardResult> onSuccess, Failure onFailure);
void PlayerRank(const std::string& name, Success<int> onSuccess, Failure onFailure);
void PlayerScore(const std::string& name, Success<int> onSuccess, Failure onFailure);
void ClaimReward(const std::string& name, Success<RankingRewards> onSuccess, Failure onFailure);

}  // namespace NCServer
