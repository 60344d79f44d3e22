#pragma once

#include <optional>
#include <string>
#include <vector>

#include "economy/RewardConversionUtility.h"
#include "kit/DateTime.h"

// What the players of some ranks win.
struct ChallengeRankingReward {
    static constexpr int OpenEnd = -1;

    int start = 0;
    int end = 0;  // the last one; OpenEnd: all that follow
    std::vector<ServerReward> rewards;

    bool IsInRange(int rank) const { return rank >= start && (rank <= end || IsLastReward()); }
    bool IsLastReward() const { return end == OpenEnd; }
    RewardList GetRewards() const { return RewardParsingUtilities::ConvertToRewards(rewards); }
};

struct ChallengeData {
    std::string name;  // by which the server knows it
    DateTime startTime;
    DateTime endTime;
    std::vector<ChallengeRankingReward> rankingRewards;

    Ptr<const ChallengeRankingReward> RewardOf(int rank) const;  // the first that holds it
};

struct LeaderboardRanking {
    std::string globalUniqueId;
    std::string username;
    int rank = 0;
    int score = 0;

    void Describe(Fields& field);
};

struct LeaderBoardData {
    std::vector<LeaderboardRanking> rankings;  // the best first
    ChallengeData challengeData;
};

// How the player stands in the board that was seen last.
struct NCUserInfo {
    int rank = 0;
    int score = 0;
    bool IsBanned = false;
    std::optional<ChallengeData> activeChallenge;  // the one that he takes part in
    bool isScoreUnsure = false;                    // a level's was sent, and no answer has told the sum
};
