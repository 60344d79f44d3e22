#include <gmock/gmock.h>
#include <map>
#include <memory>
#include <numeric>
#include <string>
#include <vector>

#include "foundation/base/CollectionExtensions.h"
#include "foundation/base/DictionaryExtensions.h"
#include "foundation/base/FloatExtensions.h"
#include "foundation/base/MathExtra.h"
#include "foundation/base/StringExtension.h"
#include "tests/support/ExpectedErrors.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

struct Handler : virtual Living {};
struct Badge : Handler {};
struct Lobby : Handler {};
struct Gone : Handler {};

TEST(CollectionExtensions, FindElementsByTypeForEveryKindOfPointer) {
    std::vector<std::unique_ptr<Handler>> owned;
    owned.push_back(nullptr);
    owned.push_back(std::make_unique<Badge>());
    owned.push_back(std::make_unique<Lobby>());
    owned.push_back(std::make_unique<Lobby>());
    EXPECT_EQ(CollectionExtensions::Get<Lobby>(owned).Get(), owned[2].get());
    EXPECT_FALSE(CollectionExtensions::Has<Gone>(owned));

    const std::vector<Ref<Handler>> referred = {nullptr, *owned[1], *owned[2]};
    EXPECT_EQ(EnumerableExtensions::Get<Lobby>(referred).Get(), owned[2].get());
    const std::vector<Handler*> plain = {owned[1].get()};
    EXPECT_TRUE(EnumerableExtensions::Has<Badge>(plain));
    EXPECT_FALSE(EnumerableExtensions::Has<Badge>(std::vector<Handler*>()));
}

TEST(CollectionExtensions, RotateListsAndFindDuplicates) {
    std::vector<int> list = {1, 2, 3};
    CollectionExtensions::DoRotateShift(list);
    EXPECT_THAT(list, ElementsAre(2, 3, 1));
    std::vector<int> empty;
    CollectionExtensions::DoRotateShift(empty);

    const std::vector<std::string> words = {"a1", "b2", "a3", "a4", "c5", "b6"};
    EXPECT_THAT(CollectionExtensions::FindDuplicates(words, [](const std::string& word) { return word[0]; }),
                ElementsAre("a3", "a4", "b6"));
    Random random(1);
    EXPECT_THROW(CollectionExtensions::RandomElement(empty, random), std::out_of_range);
}

TEST(DictionaryExtensions, MatchWholeKeysWithWildcards) {
    const struct {
        const char *pattern, *key;
        bool matches;
    } cases[] = {
        {"Level_*", "Level_", true},
        {"Level_*", "Level_12", true},
        {"Level_*", "level_1", false},
        {"Level_*", "XLevel_1", false},
        {"a?c", "abc", true},
        {"a?c", "ac", false},
        {"a.c", "abc", false},
        {"*a*b", "xaaxab", true},
        {"*a*b", "xaaxabx", false},
        {"?", "é", true},
        {"", "", true},
        {"*", "", true},
    };
    for (const auto& [pattern, key, matches] : cases)
        EXPECT_EQ(DictionaryExtensions::IsMatching(key, pattern), matches) << pattern << " " << key;

    std::map<std::string, int> ages = {{"ann", 1}, {"anna", 2}, {"bob", 3}};
    EXPECT_THAT(DictionaryExtensions::FindElementsByMatchingKeys(ages, "ann*"),
                ElementsAre(Pair("ann", 1), Pair("anna", 2)));
    DictionaryExtensions::RemoveElementsByMatchingKeys(ages, "ann*");
    EXPECT_THAT(ages, ElementsAre(Pair("bob", 3)));
}

TEST(FloatExtensions, RemapValuesBetweenRanges) {
    const struct {
        float value;
        bool inverse;
        float remapped;
    } cases[] = {{5, false, 150}, {5, true, 150}, {2, false, 120}, {2, true, 180}, {-3, false, 100}, {13, false, 200}};
    for (const auto& [value, inverse, remapped] : cases)
        EXPECT_FLOAT_EQ(FloatExtensions::RemapTo(value, {0, 10}, {100, 200}, inverse), remapped) << value;
    EXPECT_EQ(FloatExtensions::RemapTo(9, {4, 4}, {100, 200}), 100);
    EXPECT_EQ(FloatExtensions::Normalize(15, 10, 20), 0.5f);
    EXPECT_TRUE(FloatExtensions::IsApproximatelyEqualTo(0, 0));
    EXPECT_FALSE(FloatExtensions::IsApproximatelyEqualTo(0, 1e-30f));
}

TEST(StringExtension, SplitsCamelCase) {
    const struct {
        const char *text, *split;
    } cases[] = {{"playerStatsURL", "Player Stats URL"}, {"XMLParser", "XML Parser"}, {"élan", "Élan"}, {"", ""}};
    for (const auto& [text, split] : cases) EXPECT_EQ(StringExtension::ToSplitCamelCase(text), split);
}

TEST(MathExtra, ChoosesByWeight) {
    Random random(5);
    std::vector<int> drawn(5);
    for (int i = 0; i < 40000; ++i) ++drawn[MathExtra::WeightedRandomIndex(std::vector<float>{0, 1, 1, 2, 0}, random)];
    EXPECT_EQ(drawn[0] + drawn[4], 0);
    EXPECT_NEAR(drawn[1], 10000, 400);
    EXPECT_NEAR(drawn[3], 20000, 500);
    // Rounding errors must not lead to an entry with a weight of 0.
    const std::vector<float> uneven = {0.1f, 1e8f, 0.7f, 0.3f, -1e8f, 1e-9f, 0};
    for (int i = 0; i < 1000; ++i) EXPECT_GT(uneven[MathExtra::WeightedRandomIndex(uneven, random)], 0);

    ExpectError("Couldn't find an index");
    EXPECT_LT(MathExtra::WeightedRandomIndex(std::vector<float>{0, 0, 0}, random), 2u);
    const std::vector<std::string> words = {"a", "bb", ""};
    EXPECT_NE(MathExtra::WeightedRandomElement(words, &std::string::size, random), "");
}

TEST(MathExtra, ShufflesEquallyWithTheSameSeed) {
    std::vector<int> first(20), second(20);
    std::iota(first.begin(), first.end(), 0);
    const std::vector<int> sorted = second = first;
    Random one(3), other(3);
    MathExtra::Shuffle(first, one);
    MathExtra::Shuffle(second, other);
    EXPECT_EQ(first, second);
    EXPECT_NE(first, sorted);
    EXPECT_TRUE(std::ranges::is_permutation(first, sorted));
}

}  // namespace
