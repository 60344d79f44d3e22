/*
 * Checks which news fit the game's version and that news marked as old are kept for later
 * managers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "social/NewsManager.h"
#include "tests/support/TestServices.h"

namespace {

using testing::ElementsAre;

std::vector<int> Ids(const std::vector<News>& list) {
    std::vector<int> ids;
    for (const News& news : list) ids.push_back(news.id);
    return ids;
}

TEST(NewsManagerTest, ShowsNewsForTheGamesVersionOnce) {
    TestServices services;
    ServerConfigManager config{1};
    ServiceLocator::Register(config);
    NewsManager news("2.5.1");
    EXPECT_FALSE(news.HaveNewNews());
    // For version 2.5.1, 1 matches by its beginning, 2 is out because 2.5 is above 2.4, 3 is still
    // below its limit, and 4 has none.
    EXPECT_TRUE(config.Take(std::string_view(R"({"status": "OK", "config": {"newses": [
        {"id": 1, "specificVersion": 2.5}, {"id": 2, "lessVersion": 2.4}, {"id": 3, "lessVersion": 3}, {"id": 4}]}})")));
    EXPECT_THAT(Ids(news.GetValidNewNewses()), ElementsAre(1, 3, 4));
    news.SetNewNewsesOld();
    // These managers read what the first one stored and filter it again by their own version.
    EXPECT_THAT(Ids(NewsManager("2.5").GetValidOldNewses()), ElementsAre(1, 3, 4));
    EXPECT_THAT(Ids(NewsManager("3.1").GetValidOldNewses()), ElementsAre(4));
    EXPECT_EQ(services.recorded.Count<NewNewsesReceivedEvent>(), 1u);
}

}  // namespace
