/*
 * Covers small value types and text helpers: ranges, money, JSON collections with mixed element
 * types, JSON overrides and code colouring. Most tests compare exact output text, so a change of
 * format shows up at once. The collection test also registers its types by name, because those
 * names are what the JSON stores and what reading uses to create the elements.
 */
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "foundation/base/CodeSyntaxHighlighter.h"
#include "foundation/base/JsonExtraUtilities.h"
#include "foundation/base/Money.h"
#include "foundation/base/PolymorphicSerializableCollection.h"
#include "foundation/base/Range.h"
#include "kit/ValueType.h"
#include "tests/support/ExpectedErrors.h"

namespace {

TEST(Ranges, IncludeBothEnds) {
    const Range<int> range{3, 5};
    for (int value = 2; value <= 6; ++value) EXPECT_EQ(range.Contains(value), value >= 3 && value <= 5);
    // Reversed bounds contain nothing; they are not swapped.
    EXPECT_FALSE((Bound<int>{5, 3}.Contains(4)));

    Random random(1);
    float most = 2;
    for (int i = 0; i < 1000; ++i) {
        const float value = RangeFloat{2, 2.5f}.GetRandomInRange(random);
        // Random floats leave out the upper end, unlike Contains.
        EXPECT_TRUE(value >= 2 && value < 2.5f);
        most = std::max(most, value);
    }
    // Shows that the draws spread over the range instead of staying near its lower end.
    EXPECT_GT(most, 2.4f);
    EXPECT_EQ((RangeFloat{2, 2}.GetRandomInRange(random)), 2);
}

TEST(Money, KeepsItsDecimalPlacesAndComparesByValue) {
    // A number is a whole value and a count of decimal places: {150, 2} is 150 / 100 and keeps its
    // last zero as "1.50". FromDouble takes only the places it needs, so 4.99 does not show its
    // binary rounding error.
    const struct {
        Decimal number;
        const char* text;
    } cases[] = {
        {{150, 2}, "1.50"},
        {{-5, 3}, "-0.005"},
        {0, "0"},
        {Decimal::FromDouble(4.99), "4.99"},
        {Decimal::FromDouble(125000), "125000"},
        {Decimal::FromDouble(-0.1), "-0.1"},
        {Decimal::FromDouble(0), "0"},
        {Decimal::FromDouble(1e17), "100000000000000000"},
    };
    for (const auto& [number, text] : cases) EXPECT_EQ(number.ToText(), text);
    // 150 / 100 equals 15 / 10, so the number of places does not matter here, but the currency
    // does.
    EXPECT_EQ(Money({150, 2}, "EUR"), Money({15, 1}, "EUR"));
    EXPECT_NE(Money({150, 2}, "EUR"), Money({150, 2}, "USD"));
    // Only the pair of a zero amount and "NA" is invalid: changing either one makes the money
    // valid.
    EXPECT_FALSE(MoneyUtilities::IsValid(Money({0, 2}, "NA")));
    EXPECT_TRUE(MoneyUtilities::IsValid(Money(0, "EUR")));
    EXPECT_TRUE(MoneyUtilities::IsValid(Money(1, "NA")));
    // A number that is too large is refused, not cut down.
    EXPECT_THROW(Decimal::FromDouble(1e30), std::out_of_range);
}

struct Prize {
    virtual ~Prize() = default;
    virtual void Describe(Fields& field) = 0;
};
struct Coins : Prize {
    int count = 0;
    void Describe(Fields& field) override { field("count", count); }
};
struct Lives : Coins {};

TEST(PolymorphicCollection, KeepsTheTypeOfEachElement) {
    // Each base is added before the type that names it as its base.
    Types::All().Add<Prize>("Test.Prize");
    Types::All().Add<Coins, Prize>("Test.Coins");
    Types::All().Add<Lives, Coins>("Test.Lives");
    PolymorphicSerializableCollection<Prize> prizes;
    prizes.Collection().push_back(std::make_unique<Lives>());
    // Null elements are left out when writing, so the text below has one element for the two in
    // the collection.
    prizes.Collection().push_back(nullptr);
    const std::string text = ToJson(prizes);
    EXPECT_EQ(text, R"({"serializedElements":[{"type":"Test.Lives","serialization":"{\"count\":0}",)"
                    R"("baseType":"Test.Prize"}]})");

    PolymorphicSerializableCollection<Prize> read;
    // Three of the five elements are expected to fail: an unknown type, the abstract Prize, and a
    // count that is not a number. Each is reported and skipped, and reading as a whole still
    // succeeds.
    ExpectError("Element for type Test.Gone is null.");
    ExpectError("Element for type Test.Prize is null.");
    ExpectError("Test.Coins: line 1: count: expected a whole number");
    EXPECT_TRUE(FromJson(R"({"serializedElements": [{"type": "Test.Gone", "serialization": "{}"},
        {"type": "Test.Prize", "serialization": "{}"}, {"type": "Test.Coins", "serialization": "{\"count\": true}"},
        {"type": "Test.Coins", "serialization": "{\"count\": 4}"}, {"type": "Test.Lives", "serialization": "{}"}]})",
                         read));
    ASSERT_EQ(read.Collection().size(), 2u);
    EXPECT_EQ(As<Coins>(read.Collection()[0].get())->count, 4);
    // An element without its count field is still read.
    EXPECT_TRUE(As<Lives>(read.Collection()[1].get()));
}

TEST(JsonExtraUtilities, ReplacesTheWholeValueOfSharedKeys) {
    Json original = Json::parse(R"({"a": 1, "b": {"c": 2, "d": 3}})");
    // The value of "b" is replaced as a whole, so "d" disappears. "e" is ignored because the
    // original has no such key.
    JsonExtraUtilities::OverrideJsonWith(original, Json::parse(R"({"b": {"c": 5}, "e": 7})"));
    EXPECT_EQ(original.dump(), R"({"a":1,"b":{"c":5}})");
}

TEST(CodeSyntaxHighlighter, ColoursOnlyCodeSections) {
    using CodeSyntaxHighlighter::DoCodeSyntaxHighlighting;
    EXPECT_EQ(DoCodeSyntaxHighlighting("if (a) b;", "```"), "if (a) b;");
    // The markers are removed, and only the "true" between them is coloured.
    EXPECT_EQ(DoCodeSyntaxHighlighting("true```if true```true", "```"),
              "true<color=#BAFF61>if</color> <color=#FF6B94>true</color>true");
    // Within a string or a comment, keywords get no colour of their own. A comment ends at the
    // line break, so z stays plain.
    EXPECT_EQ(DoCodeSyntaxHighlighting("`\"a true b\"`", "`"), "<color=#FFFC91>\"a true b\"</color>");
    EXPECT_EQ(DoCodeSyntaxHighlighting("`x // if y\nz`", "`"), "x <i><color=#808080>// if y</color></i>\nz");
}

}  // namespace
