#pragma once

#include "social/ChallengeData.h"

struct LeaderBoardResult;

// The board that was fetched last, which is good for a while.
class LeaderBoardDataCache {
  public:
    bool IsValidFor(const std::string& challenge) const;
    LeaderBoardData& GetData() { return leaderBoardData; }
    void SetData(LeaderBoardData data);
    void Clear() { leaderBoardData = {}; }

  private:
    LeaderBoardData leaderBoardData;
    DateTime updateTime;
};

// Puts the player where his score belongs now, in the rows and in his own standing, by the name that he has now.
void UpdateLeaderBoardBasedOnPlayerScore(std::vector<LeaderboardRanking>& rankings, NCUserInfo& userInfo,
                                         const std::string& userId, const std::string& userName);

// The player's rank by what the server knows: his row, its own word, or else a guess from his score.
int FixedRank(const LeaderBoardResult& board, const std::string& userId);
