#include <gtest/gtest.h>

#include "foundation/base/PlayerStatsService.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

TEST(PlayerStatsService, CountsOnlySavedSessions) {
    TestServices services;
    services.clock.now = DateTime::FromFileTime(133'800'000'000'000'001);
    PlayerStatsService().OpenNewSession();
    PlayerStatsService stats;
    stats.OpenNewSession();
    EXPECT_EQ(stats.CurrentSessionNumber(), 1);
    stats.RecordAdditiveStat("wins", 3);
    stats.RecordAdditiveStat("wins", 4);
    stats.SaveCurrentSession();
    EXPECT_EQ(services.store.GetInt("PlayerStats_CurrentSession"), 1);
    EXPECT_EQ(services.store.GetString("PlayerStats_SessionData_1"),
              R"({"number":1,"date":{"value":133800000000000001},"intStats":[7],"intStatsKeys":["wins"],)"
              R"("floatStats":[],"floatStatsKeys":[],"boolStats":[],"boolStatsKeys":[]})");

    stats.OpenNewSession();
    stats.RecordAdditiveStat("wins", 10);
    EXPECT_EQ(stats.GetTotalStat("wins", 1, 2), 7);
    stats.SaveCurrentSession();
    EXPECT_EQ(stats.GetTotalStat("wins", 1, 2), 17);
    EXPECT_EQ(stats.GetTotalStat("losses", 1, 2), 0);
    EXPECT_EQ(stats.GetTotalStat("wins", 2, 1), -1);
    EXPECT_EQ(stats.GetTotalStat("wins", 1, 3), -1);
}

TEST(PlayerStatsService, RecordsNothingWithoutASession) {
    TestServices services;
    PlayerStatsService stats;
    ExpectError("Please Open a Session Before Recording Stat");
    ExpectError("Please Open a Session Before Saving");
    stats.RecordAdditiveStat("wins", 1);
    stats.SaveCurrentSession();
    EXPECT_FALSE(services.store.HasKey("PlayerStats_CurrentSession"));
}

}  // namespace
