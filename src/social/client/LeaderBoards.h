#pragma once

#include "social/ChallengeData.h"

struct LeaderBoardResult;

// The board that was fetched last. It can be shown again for a few minutes.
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

// Moves the player to the place that his score deserves now, both in the rows and in `userInfo`, and updates his name.
void UpdateLeaderBoardBasedOnPlayerScore(std::vector<LeaderboardRanking>& rankings, NCUserInfo& userInfo,
                                         const std::string& userId, const std::string& userName);

// The player's rank: that of his row on the board, else the one that the server tells, else an estimate from his score.
int FindPlayerRank(const LeaderBoardResult& board, const std::string& userId);
