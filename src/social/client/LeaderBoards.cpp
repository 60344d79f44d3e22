/*
 * Keeps the last fetched board for five minutes, moves the player's row to fit his current score,
 * and works out his rank when the board may not contain him. Rows are expected in order of falling
 * score, as both the insertion and the estimate rely on it.
 */
#include "social/client/LeaderBoards.h"

#include <algorithm>
#include <cmath>

#include "foundation/base/DeviceClock.h"
#include "social/NeighborHoodChallengeLogTag.h"
#include "social/client/NCServer.h"

using namespace std::chrono_literals;

bool LeaderBoardDataCache::IsValidFor(const std::string& challenge) const {
    const TimeSpan age = UtcNow() - updateTime;  // negative if the clock was set back
    // After Clear the rows are empty, which alone makes the cache invalid. An age of exactly 300
    // seconds is already too old.
    return !leaderBoardData.rankings.empty() && leaderBoardData.challengeData.name == challenge && age >= 0s &&
           age < 300s;
}

void LeaderBoardDataCache::SetData(LeaderBoardData data) {
    leaderBoardData = std::move(data);
    updateTime = UtcNow();
}

void UpdateLeaderBoardBasedOnPlayerScore(std::vector<LeaderboardRanking>& rankings, NCUserInfo& userInfo,
                                         const std::string& userId, const std::string& userName) {
    for (LeaderboardRanking& row : rankings)
        if (row.globalUniqueId == userId) row.username = userName;
    // The rows must not be empty here. A score that does not beat the last row leaves order and
    // rank alone; the name has been updated by then.
    if (rankings.back().score >= userInfo.score) return;
    const std::size_t count = rankings.size();
    std::erase_if(rankings, [&](const LeaderboardRanking& row) { return row.globalUniqueId == userId; });
    // Equal scores stay ahead of the player. In 90, 70, 50, 30 a newcomer with 70 lands third, and
    // the row with 30 drops off when the old length is restored.
    const auto next =
        std::ranges::find_if(rankings, [&](const LeaderboardRanking& row) { return row.score < userInfo.score; });
    const auto own = rankings.insert(next, {userId, userName, 0, userInfo.score});
    userInfo.rank = static_cast<int>(own - rankings.begin()) + 1;
    for (int rank = 0; LeaderboardRanking & row : rankings) row.rank = ++rank;
    rankings.resize(count);
}

int FindPlayerRank(const LeaderBoardResult& board, const std::string& userId) {
    constexpr int Unknown = 2002;  // shown if not even an estimate is possible
    const std::vector<LeaderboardRanking>& rows = board.rankings;
    const auto own = std::ranges::find(rows, userId, &LeaderboardRanking::globalUniqueId);
    if (own != rows.end()) return static_cast<int>(own - rows.begin()) + 1;
    if (board.playerRank >= 1) return board.playerRank;
    // Players without a score share the place behind all who have one: after 500 scorers that is
    // 501.
    if (board.playerScore <= 0) return board.totalUserWithNonZeroScoreInChallenge + 1;
    if (rows.empty()) {
        DebugPro::LogError<NeighborHoodChallengeLogTag>("Exception in fixing user's rank:\nthe board has no rows");
        return Unknown;
    }

    // An estimate: the lower the score, the farther behind the last row. The two figures only shape its curve.
    constexpr float ExponentFactor = 7.5f;
    constexpr double RankOffset = -15;
    const auto behind = static_cast<int>(rows.size()) + 1;
    // The share of players outside the board who are presumed ahead: near 1 for a tiny score,
    // about 0.0006 for a score equal to the last row's.
    const float share =
        std::exp(-1.f / static_cast<float>(rows.back().score) * ExponentFactor * static_cast<float>(board.playerScore));
    const int others = board.totalUserWithNonZeroScoreInChallenge - static_cast<int>(rows.size());
    // With 100 rows, a last score of 1000, 1100 scorers and a player score of 100, the share is
    // about 0.472, and 472.4 + 101 - 15 rounds up to 559.
    const double estimate = std::ceil(double(share) * others + behind + RankOffset);
    // The negative offset can push the estimate into the visible rows, where the player is known
    // not to be. The negated test also catches NaN.
    if (!(estimate >= behind)) return behind;
    return static_cast<int>(std::min(estimate, double(board.totalUserWithNonZeroScoreInChallenge)));
}
