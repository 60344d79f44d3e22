/*
 * Checks how a cached leaderboard is adapted to the player's new score, how his rank is found or
 * estimated, and how long a cached board may be used. The first two are plain functions tested
 * with tables of cases; the cache is tested against the clock of TestServices.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "social/client/LeaderBoards.h"
#include "social/client/NCServer.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

// The row with score 20 belongs to the player "me". Ranks count up from 1 in the given order, so
// scores have to be passed from high to low.
std::vector<LeaderboardRanking> Rows(std::initializer_list<int> scores) {
    std::vector<LeaderboardRanking> rows;
    for (const int score : scores)
        rows.push_back({score == 20 ? "me" : "other", std::to_string(score), int(rows.size()) + 1, score});
    return rows;
}

TEST(LeaderBoardsTest, CachedBoardFollowsThePlayersScore) {
    const struct {
        std::vector<LeaderboardRanking> rows;
        int score;
        int rank;
        std::vector<std::string> names;
    } cases[] = {
        {Rows({100, 80, 20}), 50, 3, {"100", "80", "Nila"}},
        {Rows({100, 80, 20}), 90, 2, {"100", "Nila", "80"}},
        {Rows({100, 80, 20}), 120, 1, {"Nila", "100", "80"}},
        {Rows({100, 80, 20}), 20, 9, {"100", "80", "Nila"}},  // the player is on the board already, under an old name
        {Rows({100, 80, 60}), 70, 3, {"100", "80", "Nila"}},  // a player who is new on the board replaces the last one
        {Rows({100, 80, 60}), 10, 9, {"100", "80", "60"}},
    };
    for (const auto& [rows, score, rank, names] : cases) {
        std::vector<LeaderboardRanking> board = rows;
        // The rank 9 stays where nothing moves: with an unchanged score of 20, when only the name
        // is renewed, and with a score of 10, which doesn't reach the last row's 60.
        NCUserInfo user{.rank = 9, .score = score, .IsBanned = false, .activeChallenge = {}};
        UpdateLeaderBoardBasedOnPlayerScore(board, user, "me", "Nila");
        EXPECT_EQ(user.rank, rank) << score;
        std::vector<std::string> shown;
        for (const LeaderboardRanking& row : board) shown.push_back(row.username);
        EXPECT_EQ(shown, names) << score;
        // Rows are numbered again after a move, and a new player pushes one out, so the board
        // still ends at 3.
        EXPECT_EQ(board.back().rank, 3);
    }
}

TEST(LeaderBoardsTest, RankIsEstimatedWhenUnknown) {
    std::vector<LeaderboardRanking> hundred;
    // Scores fall from 2100 to 2001, and the last one is then lowered to 2000.
    for (int i = 0; i < 100; ++i) hundred.push_back({"other", "", i + 1, 2100 - i});
    hundred.back().score = 2000;
    std::vector<LeaderboardRanking> withPlayer = hundred;
    withPlayer[6].globalUniqueId = "me";
    // The player's own row wins over the stated rank, 7 instead of 55. Without such a row a stated
    // 140 is taken as it is, and 0 means that the rank has to be estimated.
    const struct {
        LeaderBoardResult board;
        int rank;
    } cases[] = {
        {{withPlayer, 55, 2000, 900, 900}, 7}, {{hundred, 140, 10, 900, 900}, 140}, {{hundred, 0, 0, 900, 540}, 541},
        {{hundred, 0, 1000, 1100, 1100}, 110}, {{hundred, 0, 1990, 120, 101}, 101}, {{{}, 0, 10, 1, 1}, 2002},
    };
    ExpectError("Exception in fixing user's rank");
    for (const auto& [board, rank] : cases) EXPECT_EQ(FindPlayerRank(board, "me"), rank);
}

TEST(LeaderBoardsTest, CachedBoardIsValidForFiveMinutesAndOneChallenge) {
    TestServices services;
    LeaderBoardDataCache cache;
    // A cache that was never filled is not valid, not even for an empty name.
    EXPECT_FALSE(cache.IsValidFor(""));
    LeaderBoardData board{Rows({5}), {}};
    board.challengeData.name = "spring";
    cache.SetData(board);
    services.clock.Pass(299s);
    EXPECT_TRUE(cache.IsValidFor("spring"));
    EXPECT_FALSE(cache.IsValidFor("summer"));
    // 299 seconds were still valid; at exactly 300 the board has expired.
    services.clock.Pass(1s);
    EXPECT_FALSE(cache.IsValidFor("spring"));
    services.clock.Pass(-24h);
    EXPECT_FALSE(cache.IsValidFor("spring")) << "board from a clock that ran ahead is not valid";
    board.rankings.clear();
    // Setting the data renews its time and the name still matches, so only the empty rankings make
    // it invalid.
    cache.SetData(board);
    EXPECT_FALSE(cache.IsValidFor("spring"));  // it was empty, and may not be any more
}

}  // namespace
