#include <gtest/gtest.h>
#include <limits>
#include <stdexcept>

#include "foundation/base/InfinityItem.h"
#include "foundation/base/PersistentTypes.h"
#include "kit/ValueType.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/TestServices.h"

namespace {

using namespace std::chrono_literals;

struct PersistentTypesTest : testing::Test {
    TestServices services;
    MemoryStore& store = services.store;
};

TEST_F(PersistentTypesTest, StoresValuesInFixedFormsAndReturnsDefaults) {
    EXPECT_EQ(PersistentInt("int").Get(5), 5);
    EXPECT_EQ(PersistentLong("long").Get(5), 5);
    EXPECT_TRUE(PersistentBool("bool").Get(true));
    EXPECT_EQ(PersistentDouble("double").Get(0.5), 0.5);
    EXPECT_EQ(PersistentString("string").Get("none"), "none");
    EXPECT_EQ(PersistantDateTime("time").Get(services.clock.now), services.clock.now);

    PersistentLong("long").Set(7'000'000'000);
    EXPECT_EQ(store.GetString("long"), "7000000000");
    EXPECT_EQ(PersistentLong("long").Get(5), 7'000'000'000);
    PersistentBool("bool").Set(true);
    EXPECT_EQ(store.GetInt("bool"), 1);
    store.SetInt("bool", 2);
    EXPECT_FALSE(PersistentBool("bool").Get(true));
    PersistentDouble("double").Set(0.1);
    EXPECT_EQ(store.GetString("double"), "0.1");
    EXPECT_EQ(PersistentDouble("double").Get(), 0.1);
    KeepstoreEx::SetDateTime("time", services.clock.now);
    EXPECT_EQ(store.GetString("time"), "03/20/2025 12:00:00");
    EXPECT_EQ(PersistantDateTime("time").Get(), services.clock.now);
    EXPECT_EQ(PersistentLong("long") + PersistentInt("int"), 7'000'000'000);
}

TEST_F(PersistentTypesTest, UnreadableValueIsLoggedOnceAndGivesTheDefault) {
    const auto read = [this](const auto& value, auto defaultValue) {
        ExpectError("value cannot be read: \"many\"");
        store.SetString("value", "many");
        for (int i = 0; i < 2; ++i) EXPECT_EQ(value.Get(defaultValue), defaultValue);
        EXPECT_EQ(store.GetString("value"), "many") << "unreadable text stays stored until a new value is written";
    };
    read(PersistentLong("value"), 7);
    read(PersistentDouble("value"), 0.5);
    read(PersistantDateTime("value"), services.clock.now);
}

TEST_F(PersistentTypesTest, UnreadableRecordIsLoggedOnceAndGivesTheDefaults) {
    struct Puzzle {
        int step = 1;
        std::vector<int> pins = {};

        void Describe(Fields& field) {
            field("step", step);
            field("pins", pins);
        }
    };
    const PersistentRecord<Puzzle> puzzle("puzzle");
    EXPECT_EQ(puzzle.Get().step, 1);
    puzzle.To({.step = 3, .pins = {4, 5}}).Write();
    EXPECT_EQ(puzzle.Get().pins, std::vector({4, 5}));
    for (const char* text : {R"({"step": 2, "pins"})", R"({"step": 2, "pins": "many"})"}) {
        ExpectError("puzzle cannot be read");
        store.SetString("puzzle", text);
        for (int i = 0; i < 2; ++i) EXPECT_EQ(puzzle.Get().step, 1) << text;
        EXPECT_EQ(store.GetString("puzzle"), text) << "unreadable text stays stored until a new value is written";
    }
    puzzle.Set({.step = 4});
    EXPECT_EQ(puzzle.Get().step, 4);
}

TEST_F(PersistentTypesTest, InfinityItemsAreExtendedAndRestartOnceExpired) {
    InfinityItem lives("lives");
    EXPECT_FALSE(lives.IsAvailable());
    EXPECT_LT(lives.RemainingDuration(), 0);
    lives.AddInfinityDuration(3600);
    EXPECT_EQ(store.GetInt("InfinityItem_lives_DurationTime"), 3600);
    services.clock.Pass(50min);
    lives.AddInfinityDuration(3600);
    EXPECT_EQ(lives.RemainingDuration(), 4200);
    services.clock.Pass(4200s);
    EXPECT_FALSE(lives.IsAvailable());
    services.clock.Pass(24h);
    lives.AddInfinityDuration(3600);
    EXPECT_EQ(lives.RemainingDuration(), 3600);
}

TEST_F(PersistentTypesTest, InfinityItemKeepsItsTimeAfterClockIsSetBack) {
    InfinityItem lives("lives");
    services.clock.Pass(24h);
    lives.AddInfinityDuration(600);
    services.clock.Pass(-24h);
    lives.AddInfinityDuration(600);
    EXPECT_EQ(lives.RemainingDuration(), 1200);
}

TEST_F(PersistentTypesTest, InfinityItemsWorkAfter2038AndWithHugeDurations) {
    services.clock.now = DateTime(std::chrono::year(2040) / 1 / 1);
    InfinityItem lives("lives");
    lives.AddInfinityDuration(600);
    EXPECT_TRUE(lives.IsAvailable());
    EXPECT_EQ(lives.RemainingDuration(), 600);
    lives.AddInfinityDuration(std::numeric_limits<int>::max());
    EXPECT_EQ(lives.RemainingDuration(), std::numeric_limits<int>::max());
}

}  // namespace
