#pragma once

#include <optional>
#include <string>
#include <vector>

#include "economy/RewardConversionUtility.h"
#include "kit/DateTime.h"

// What the players in a range of ranks win.
struct ChallengeRankingReward {
    static constexpr int OpenEnd = -1;

    int start = 0;
    int end = 0;  // the last rank; OpenEnd stands for all that follow
    std::vector<ServerReward> rewards;

    bool IsInRange(int rank) const { return rank >= start && (rank <= end || IsLastReward()); }
    bool IsLastReward() const { return end == OpenEnd; }
    RewardList GetRewards() const { return RewardParsingUtilities::ConvertToRewards(rewards); }
};

struct ChallengeData {
    std::string name;  // the server's name for it
    DateTime startTime;
    DateTime endTime;
    std::vector<ChallengeRankingReward> rankingRewards;

    Ptr<const ChallengeRankingReward> RewardOf(int rank) const;  // the first whose range contains the rank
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

// The player's standing on the board that was fetched last.
struct NCUserInfo {
    int rank = 0;
    int score = 0;
    bool IsBanned = false;
    std::optional<ChallengeData> activeChallenge;  // the one that he takes part in
    bool isScoreUnsure = false;                    // a level's score was sent, but no answer has told the new total
};
