/*
 * Checks text helpers, number parsing and grouping, and date handling, mostly at their limits.
 * Text is stored as UTF-8 but counted and cut in UTF-16 units, so cuts can split a character.
 * Dates are written in one form, read in several and held within a fixed range of years.
 */
#include <gmock/gmock.h>
#include <limits>

#include "kit/DateTime.h"
#include "kit/Numbers.h"
#include "kit/Text.h"

namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;

TEST(Text, CountsAndCutsInUtf16Units) {
    // The emoji takes two units and the other characters one each: 1 + 1 + 2 + 4 = 8.
    EXPECT_EQ(TextLength("aé😀سلام"), 8u);
    EXPECT_EQ(FromUtf16(ToUtf16("aé😀س")), "aé😀س");
    // The cut falls between the two halves of the emoji, and the half that remains becomes a
    // replacement character.
    EXPECT_EQ(FromUtf16(ToUtf16("a😀b").substr(0, 2)), "a\uFFFD");
    EXPECT_EQ(FromUtf16(ToUtf16("a😀b").substr(2)), "\uFFFDb");
    EXPECT_EQ(ToUtf16("\xf0\x9f\x98 x"), u"\uFFFD x");
}

TEST(Text, TrimsSplitsAndReplaces) {
    EXPECT_EQ(Trimmed("\u00A0\t سلام é\u2003\n"), "سلام é");
    EXPECT_EQ(Trimmed(" \n"), "");
    EXPECT_EQ(Lowered("ÉCOLE TRUE"), "école true");
    EXPECT_EQ(Uppered("école"), "ÉCOLE");
    // The first two X become one and the search goes on behind it, so the third X stays.
    EXPECT_EQ(Replaced("aXXXb", "XX", "X"), "aXXb");
    EXPECT_THAT(Split("a;;b;", ";"), ElementsAre("a", "", "b", ""));
    EXPECT_THAT(Split("", ";"), ElementsAre(""));
}

TEST(Numbers, AreParsedOnlyFromValidText) {
    EXPECT_EQ(ToNumber<int>(" +12\n"), 12);
    EXPECT_EQ(ToNumber<float>("-1.5e2"), -150.0f);
    EXPECT_EQ(ToNumber<std::int64_t>("-9223372036854775808"), std::numeric_limits<std::int64_t>::min());
    // The last text is one more than an int holds. Trailing characters make the whole text invalid
    // and are not cut off.
    for (const char* text : {"", " ", "x", "1x", "1.5", "+-1", "2147483648"}) EXPECT_FALSE(ToNumber<int>(text)) << text;
}

TEST(Numbers, AreGroupedByThousands) {
    EXPECT_EQ(GroupedText(std::int64_t{-123}), "-123");
    EXPECT_EQ(GroupedText(std::int64_t{12500}), "12,500");
    // The smallest value has no positive counterpart in 64 bits, so simply negating it would
    // overflow.
    EXPECT_EQ(GroupedText(std::numeric_limits<std::int64_t>::min()), "-9,223,372,036,854,775,808");
    EXPECT_EQ(GroupedText(999999.5), "1,000,000");
    // Rounds to zero and must not keep the minus sign.
    EXPECT_EQ(GroupedText(-0.4), "0");
}

TEST(DateTimes, AreWrittenInOneFormAndReadInSeveral) {
    const DateTime time = DateTime::FromUnixSeconds(4102531199);  // beyond 2038
    EXPECT_EQ(time.ToText(), "01/01/2100 23:59:59");
    EXPECT_EQ(time.UnixSeconds(), 4102531199);
    EXPECT_EQ(DateTime().ToText(), "01/01/0001 00:00:00");
    EXPECT_EQ(DateTime::Latest().ToText(), "12/31/9999 23:59:59");
    EXPECT_EQ(DateTime::FromFileTime(time.FileTime() + 1) - time, TimeSpan(1));
    EXPECT_EQ(DateTime::FromUnixSeconds(-1).ToText(), "12/31/1969 23:59:59");

    // A null read means that the text is rejected. Offsets are subtracted to get UTC: 01:00 at
    // +03:30 is 21:30 on the day before, which is 29 February in a leap year, and 12:00 at -01:30
    // is 13:30.
    const struct {
        const char *text, *read;
    } cases[] = {
        {"01/01/2100 23:59:59", "01/01/2100 23:59:59"},
        {"2/9/2024", "02/09/2024 00:00:00"},
        {"2024-02-29T12:00:00.1234567Z", "02/29/2024 12:00:00"},
        {"2024-03-01T01:00:00+03:30", "02/29/2024 21:30:00"},
        {"2024-02-29 12:00-0130", "02/29/2024 13:30:00"},
        {"", nullptr},
        {"02/30/2024", nullptr},
        {"01/01/2100 24:00:00", nullptr},
        {"01/01/2100 23:59:59x", nullptr},
        {"13/01/2100", nullptr},
        {"01/01/", nullptr},
    };
    for (const auto& [text, read] : cases) {
        DateTime value;
        EXPECT_EQ(DateTime::FromText(text, value), read != nullptr) << text;
        if (read) EXPECT_EQ(value.ToText(), read);
    }
}

TEST(DateTimes, StayBetweenTheYears1And9999) {
    // Sums beyond either end stop at that end instead of overflowing.
    EXPECT_EQ(DateTime::Latest() + TimeSpan::max(), DateTime::Latest());
    EXPECT_EQ(DateTime() - 1s, DateTime());
    EXPECT_EQ(DateTime::FromUnixSeconds(std::numeric_limits<std::int64_t>::max()), DateTime::Latest());
    EXPECT_EQ(DateTime::FromUnixSeconds(std::numeric_limits<std::int64_t>::min()), DateTime());
}

TEST(DateTimes, SpansAreWrittenAsClockTimes) {
    EXPECT_EQ(ClockText(3725s), "01:02:05");
    // 50 hours are 2 days and 2 hours, with the days written before a dot.
    EXPECT_EQ(ClockText(-(50h + 1s)), "-2.02:00:01");
    // Parts of a second are cut off, not rounded.
    EXPECT_EQ(ClockText(999ms), "00:00:00");
}

}  // namespace
