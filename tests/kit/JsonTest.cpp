/*
 * Checks that described types can be written as JSON and read back, including old field names,
 * other notations, wrong values and broken text. A type lists its fields in Describe, and the same
 * list serves both directions. Reading distinguishes two kinds of failure: text that is not JSON
 * at all leaves the target as it was, while an unsuitable value is reported with its line and path
 * and the remaining fields are still read. Level combines the kinds of field under test.
 */
#include <gmock/gmock.h>
#include <limits>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/ValueType.h"

namespace {

using testing::ElementsAre;

enum class Side { Left = 0, Right = 4 };

struct Point {
    int x = 0;
    float y = 0;
    void Describe(Fields& field) {
        field("x", x);
        field("y", y);
    }
    bool operator==(const Point&) const = default;
};

// Items are held by base pointer, so Describe is virtual and the JSON needs a "$type" to tell
// which class to create.
struct Item {
    virtual ~Item() = default;
    virtual void Describe(Fields& field) { field("count", count); }
    int count = 1;
};
struct Coin : Item {
    void Describe(Fields& field) override {
        // Describing the base first puts its fields ahead of the derived ones in the output.
        Item::Describe(field);
        field("gold", gold);
    }
    bool gold = false;
};

struct Level {
    std::string name = "none";
    std::int8_t small = 3;
    std::int64_t large = 0;
    double exact = 0;
    Side side = Side::Left;
    std::optional<int> limit;
    std::vector<Point> points;
    std::vector<std::unique_ptr<Item>> items;
    std::map<std::string, std::vector<int>> groups;
    void Describe(Fields& field) {
        // Written as "name", but "title" is accepted when reading.
        field("name", name, {.formerly = {"title"}});
        field("small", small);
        field("large", large);
        field("exact", exact);
        field("side", side);
        field("limit", limit);
        field("points", points);
        field("items", items);
        field("groups", groups);
    }
};

class JsonTest : public testing::Test {
  protected:
    JsonTest() {
        Types::All().Add<Item>("Test.Item");
        // Naming Item as the base lets a Coin be created where a list of items is read.
        Types::All().Add<Coin, Item>("Test.Coin");
    }

    Level level;
};

TEST_F(JsonTest, ReadsBackWhatItWrote) {
    level.name = "سلام \"x\"\n";
    level.large = std::numeric_limits<std::int64_t>::min();
    level.exact = 0.1;
    level.side = Side::Right;
    level.limit = 7;
    // Floats are written with the fewest digits that read back to the same float, so 0.1f gives
    // 0.1 and not 0.10000000149. Whole floats keep a ".0".
    level.points = {{1, 0.1f}, {2, 16777216.0f}};
    auto coin = std::make_unique<Coin>();
    coin->gold = true;
    level.items.push_back(std::move(coin));
    level.items.push_back(std::make_unique<Item>());
    level.groups["b"] = {1, 2};
    const std::string text = ToJson(level);
    EXPECT_EQ(text, R"({"name":"سلام \"x\"\n","small":3,"large":-9223372036854775808,"exact":0.1,"side":4,"limit":7,)"
                    R"("points":[{"x":1,"y":0.1},{"x":2,"y":16777216.0}],)"
                    R"("items":[{"$type":"Test.Coin","count":1,"gold":true},{"$type":"Test.Item","count":1}],)"
                    R"("groups":{"b":[1,2]}})");
    for (JsonLayout layout : {JsonLayout::Compact, JsonLayout::Indented}) {
        Level again;
        EXPECT_TRUE(FromJson(ToJson(level, layout), again));
        EXPECT_EQ(ToJson(again), text);
    }
}

TEST_F(JsonTest, AcceptsFormerNamesAndOtherNotations) {
    // An object may also be given as a list of its fields in described order: [4, 2.5, "more"]
    // sets x and y and ignores the rest. Fields that are not given keep their defaults, so {"y":
    // 1} gives x = 0. Whole numbers may be written as 3.0 or 1e3, and an enum by its name.
    const JsonResult result = FromJson(R"({"unknown": {"deep": [1]}, "title": "old", "small": 3.0, "side": "Right",
        "large": 1e3, "exact": 5, "limit": null, "points": [[4, 2.5, "more"], {"y": 1}, [], null],
        "items": [{"count": 2}, [3], null]})",
                                       level);
    EXPECT_TRUE(result) << result.Text();
    EXPECT_EQ(level.name, "old");
    EXPECT_EQ(level.large, 1000);
    EXPECT_EQ(level.exact, 5);
    EXPECT_EQ(level.side, Side::Right);
    EXPECT_THAT(level.points, ElementsAre(Point{4, 2.5f}, Point{0, 1}, Point{}, Point{}));
    ASSERT_EQ(level.items.size(), 3u);
    EXPECT_EQ(level.items[1]->count, 3);
    // A null keeps its place in the list as an empty pointer.
    EXPECT_FALSE(level.items[2]);
}

TEST_F(JsonTest, ReportsInvalidFieldsAndReadsTheRest) {
    const JsonResult result = FromJson(R"({
  "name": 5, "small": 200,
  "large": 9223372036854775808,
  "exact": 1e999,
  "side": "Up", "limit": "x",
  "points": [{"x": 1.5,
    "y": 1e39}],
  "items": [{"$type": "Test.Gone"}, {"$type": "Test.Coin", "count": 8}],
  "groups": {"a.b": {}, "c":
    [1, true]}
})",
                                       level);
    // The text itself is valid JSON, so parsed is true although the result as a whole counts as
    // failed.
    EXPECT_TRUE(result.parsed);
    EXPECT_FALSE(result);
    EXPECT_EQ(result.Text(),
              "line 2: name: expected a text, found 5\n"
              "line 2: small: expected a number in range, found 200\n"
              "line 3: large: expected a whole number, found 9223372036854775808\n"
              "line 4: exact: expected a number in range, found a number that is too large\n"
              "line 5: side: expected one of Left, Right, found \"Up\"\n"
              "line 5: limit: expected a whole number, found \"x\"\n"
              "line 6: points[0].x: expected a whole number, found 1.5\n"
              "line 7: points[0].y: expected a number in range, found 1e+39\n"
              "line 8: items[0]: type Test.Gone is unknown or does not fit here\n"
              "line 9: groups.a.b: expected a list, found {}\n"
              "line 10: groups.c[1]: expected a whole number, found true");
    EXPECT_EQ(level.name, "none");
    EXPECT_EQ(level.small, 3);
    EXPECT_FALSE(level.limit);
    // The item of unknown type is left out instead of leaving an empty pointer, which moves the
    // Coin to index 0.
    ASSERT_EQ(level.items.size(), 1u);
    EXPECT_EQ(level.items[0]->count, 8);
}

TEST_F(JsonTest, RepairsBrokenUnicodeAndRejectsBrokenJson) {
    // Each stray byte becomes one replacement character, and so does a sequence that is cut off,
    // such as the two bytes after "cut". Escaped surrogates form one character as a pair and are
    // replaced when alone. An escaped backslash before "ud83d" is plain text, and a leading byte
    // order mark is skipped.
    const struct {
        std::string text, name;
    } repaired[] = {
        {"{\"name\": \"a\xff\xc3(b\"}", "a\uFFFD\uFFFD(b"},
        {"{\"name\": \"cut \xe2\x82\"}", "cut \uFFFD"},
        {R"({"name": "\ud83d\ude00 \\ud83d \ud83d \ude00"})", "😀 \\ud83d \uFFFD \uFFFD"},
        {"\xef\xbb\xbf{\"name\": \"marked\"}", "marked"},
    };
    for (const auto& [text, name] : repaired) {
        Level read;
        EXPECT_TRUE(FromJson(text, read)) << text;
        EXPECT_EQ(read.name, name);
    }

    // The million open brackets make sure that deep nesting is reported as a problem and does not
    // exhaust the stack.
    for (const std::string& text : {std::string(), std::string("{\"name\":\n\"a\" x}"), std::string("{\"name\": \"\\"),
                                    std::string("[1e999"), std::string(1'000'000, '[')}) {
        const JsonResult result = FromJson(text, level);
        EXPECT_FALSE(result.parsed);
        EXPECT_FALSE(result.Text().empty());
        EXPECT_EQ(level.name, "none");
    }
    EXPECT_EQ(FromJson("{\"name\":\n\"a\" x}", level).problems.at(0).line, 2);

    level.name = "bad \xff";
    EXPECT_TRUE(FromJson(ToJson(level), level));
    EXPECT_EQ(level.name, "bad \uFFFD");
}

}  // namespace
