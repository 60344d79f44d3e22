/*
 * Checks that the generator repeats its numbers for a given seed and that its ranges are respected
 * and evenly used.
 */
#include <gmock/gmock.h>
#include <limits>
#include <stdexcept>
#include <vector>

#include "kit/Random.h"

namespace {

// Recorded games depend on these numbers.
TEST(Random, SeedAlwaysGivesTheSameNumbers) {
    Random random(42);
    // A braced list is evaluated from left to right, so the draws keep their order.
    const std::vector<std::uint64_t> drawn = {random.Next(), random.Next(), random.Next()};
    EXPECT_THAT(drawn, testing::ElementsAre(1546998764402558742u, 6990951692964543102u, 12544586762248559009u));
}

TEST(Random, StaysInItsRanges) {
    constexpr int least = std::numeric_limits<int>::min(), most = std::numeric_limits<int>::max();
    Random random(1);
    std::vector<int> counts(5);
    for (int i = 0; i < 50000; ++i) {
        // The upper end is excluded: -2 to 2 becomes index 0 to 4, and at() would throw on a 3.
        ++counts.at(static_cast<std::size_t>(random.Range(-2, 3) + 2));
        EXPECT_LT(random.Range(least, most), most);
        const float value = random.Range(1.0f, 1.0000002f);  // hardly wider than the distance between two floats
        EXPECT_TRUE(value >= 1.0f && value < 1.0000002f);
    }
    // 50000 draws over 5 values give 10000 each.
    for (int count : counts) EXPECT_NEAR(count, 10000, 400);
    EXPECT_EQ(random.Range(3, 3), 3);
    EXPECT_EQ(random.Range(3.0f, 2.0f), 3.0f);
    EXPECT_THROW(random.Index(0), std::invalid_argument);
}

}  // namespace
