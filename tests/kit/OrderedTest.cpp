/*
 * Checks containers that find elements by key but iterate in the order of insertion. The set is
 * compared with a plain vector that receives the same random changes, and the map is compared
 * through its JSON, where the order becomes visible.
 */
#include <gmock/gmock.h>
#include <map>
#include <string>

#include "kit/Json.h"
#include "kit/Ordered.h"
#include "kit/Random.h"
#include "kit/ValueType.h"

namespace {

using testing::ElementsAre;

TEST(Ordered, KeepsInsertionOrderAtAnySize) {
    for (int count : {5, 12, 13, 1000}) {
        OrderedSet<int> set;
        std::vector<int> expected;
        // Seeding with the count makes a failing run repeatable.
        Random random(static_cast<std::uint64_t>(count));
        for (int i = 0; i < count * 4; ++i) {
            // Drawing 4 * count times from only count values makes repeated inserts and erasures
            // of present values common.
            const int value = random.Range(0, count);
            const auto known = std::ranges::find(expected, value);
            EXPECT_EQ(set.contains(value), known != expected.end());
            if (random.Range(0, 3) == 0) {
                EXPECT_EQ(set.erase(value), known != expected.end() ? 1u : 0u);
                if (known != expected.end()) expected.erase(known);
            } else {
                const auto [place, isNew] = set.insert(value);
                EXPECT_EQ(*place, value);
                EXPECT_EQ(isNew, known == expected.end());
                if (isNew) expected.push_back(value);
            }
        }
        EXPECT_TRUE(std::ranges::equal(set, expected));
        erase_if(set, [](int value) { return value % 2 == 0; });
        std::erase_if(expected, [](int value) { return value % 2 == 0; });
        EXPECT_TRUE(std::ranges::equal(set, expected));
        for (int value : expected) EXPECT_TRUE(set.contains(value));
        EXPECT_FALSE(set.contains(0));
    }
}

TEST(Ordered, FindsNewElementsAfterShrinking) {
    OrderedSet<int> set;
    for (int value = 0; value < 20; ++value) set.insert(value);
    // Leaves 15 to 19. The 0 inserted next was erased before, so it must be found as a new element
    // and not be added twice.
    for (int value = 0; value < 15; ++value) set.erase(value);
    set.insert(0);
    EXPECT_TRUE(set.contains(0));
    EXPECT_FALSE(set.insert(0).second);
}

TEST(Ordered, MapKeepsItsOrderInJson) {
    OrderedMap<std::string, int> map = {{"b", 1}, {"a", 2}};
    // A missing key starts at 0, so this gives 3 and appends "c". Assigning to "b" changes its
    // value but keeps its place.
    map["c"] += 3;
    map["b"] = 4;
    EXPECT_EQ(ToJson(map), R"({"b":4,"a":2,"c":3})");
    EXPECT_EQ(map.at(std::string_view("a")), 2);
    EXPECT_THROW(map.at("d"), std::out_of_range);
    EXPECT_EQ(map.erase("b"), 1u);

    OrderedMap<std::string, int> again;
    EXPECT_TRUE(FromJson(ToJson(map), again));
    EXPECT_EQ(again, map);
}

}  // namespace
