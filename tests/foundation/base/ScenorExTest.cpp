/*
 * Pins down the results of text conversion, right-to-left detection, list helpers, and name and
 * mail address checks. The functions under test are static, so apart from the seeded random source
 * each expectation stands alone. Many cases come in pairs that differ in one detail, which shows
 * exactly where a rule starts to apply.
 */
#include <gtest/gtest.h>

#include "foundation/base/NameSelectionValidator.h"
#include "foundation/base/ScenorEx.h"
#include "foundation/base/Validator.h"

namespace {

TEST(ScenorEx, ConvertsTextsToNumbersAndBooleans) {
    EXPECT_EQ(ScenorEx::ToInt("-12", 7), -12);
    // Text that is not wholly a 32-bit integer gives the fallback 7: 99999999999 is above
    // 2147483647, and "1.5" is not cut to 1.
    for (const char* text : {"", "x", "99999999999", "1.5"}) EXPECT_EQ(ScenorEx::ToInt(text, 7), 7) << text;
    EXPECT_EQ(ScenorEx::ToFloat("1.5", 7), 1.5f);
    // A comma is no decimal separator, and the whole text is refused instead of being read as 1.
    EXPECT_EQ(ScenorEx::ToFloat("1,5", 7), 7.0f);
    EXPECT_TRUE(ScenorEx::ToBoolean("TRUE"));
    EXPECT_FALSE(ScenorEx::ToBoolean("1"));
    EXPECT_EQ(ScenorEx::ToInt(2.5f), 2);
    // Halves go to the even neighbour, so 2.5 gives 2 but 3.5 gives 4.
    EXPECT_EQ(ScenorEx::ToInt(3.5f), 4);
    EXPECT_EQ(ScenorEx::ToInt(-3.5f), -4);
    EXPECT_THROW(ScenorEx::ToInt(3e9f), std::out_of_range);
}

TEST(ScenorEx, DetectsRightToLeftText) {
    EXPECT_FALSE(ScenorEx::IsRtl("\u03E8"));  // the ranges of the two functions differ by this character
    EXPECT_TRUE(ScenorEx::HasRtl("\u03E8"));
    EXPECT_TRUE(ScenorEx::IsRtl("سلام"));
    EXPECT_FALSE(ScenorEx::IsRtl("a سلام"));
    EXPECT_TRUE(ScenorEx::HasRtl("a سلام"));
    EXPECT_FALSE(ScenorEx::HasRtl(""));
}

std::string Marked(std::string_view line) { return "<" + std::string(line) + ">"; }

TEST(ScenorEx, ConvertsPersianToItsDisplayForm) {
    EXPECT_EQ(ScenorEx::Persian("abc", false, Marked), "abc");
    // With the flag set, Latin text is converted too. The callback gets one line at a time, the
    // empty one included, and the line breaks stay outside its result.
    EXPECT_EQ(ScenorEx::Persian("a\n\nb", true, Marked), "<a>\n<>\n<b>");
    // Arabic yeh and digits become their Persian forms and the zero-width non-joiner is dropped.
    // The callback runs although the flag is false, because the text is right-to-left.
    EXPECT_EQ(ScenorEx::Persian("\u0645\u064A\u200C\u0661\u0662", false, Marked), "<\u0645\u06CC\u06F1\u06F2>");
}

TEST(ScenorEx, NormalizesTypedCodes) { EXPECT_EQ(ScenorEx::TypedCode(" friend۱۲\u0663۰ "), "FRIEND1230"); }

TEST(ScenorEx, ReturnsRandomAndNextElementsOfLists) {
    Random random(1);
    const std::vector<int> one = {5};
    EXPECT_EQ(ScenorEx::RandomOne(one, random, 7), 5);
    // A span with one element gives the fallback, whereas a vector with the same element gives 5.
    EXPECT_EQ(ScenorEx::RandomOne(std::span(one), random, 7), 7);
    EXPECT_EQ(ScenorEx::RandomOne(std::vector<int>(), random, 7), 7);
    const std::vector<int> list = {1, 2, 1, 3};
    // The first 1 in the list counts, so the result is 2 and not 3. The last element and an
    // unknown value both give 0, with no wrap to the start.
    EXPECT_EQ(ScenorEx::NextOf(list, 1), 2);
    EXPECT_EQ(ScenorEx::NextOf(list, 3), 0);
    EXPECT_EQ(ScenorEx::NextOf(list, 4), 0);
}

TEST(Names, AllowOnlyLettersDigitsAndSpaces) {
    for (const char* name : {" abc ", "علی رضا ۱۲", "Élan 9"})
        EXPECT_TRUE(NameSelectionValidator::IsSelectedNameValid(name)) << name;
    // Outer spaces do not make up for a short name: " ab " fails while " abc " passes.
    for (const char* name : {"", " ab ", "a_bc", "abc😀", "\"abc\"", "abc\n1", "<b>abc"})
        EXPECT_FALSE(NameSelectionValidator::IsSelectedNameValid(name)) << name;
}

TEST(Validator, AcceptsOnlyValidMailAddresses) {
    for (const char* email :
         {"a@b", " ann.lee+1@mail.example.org ", "Ann Lee <ann@example.org>", "\"Lee, Ann\" <ann@example.org>",
          "\"a b\"@example.org", "a@[127.0.0.1]", "علی@example.org"})
        EXPECT_TRUE(Validator::IsEmailValid(email)) << email;
    // Spaces and commas are accepted only inside quotes or around a display name, and a line break
    // is refused because it would start a new mail header.
    for (const char* email : {"", "ann", "@b", "a@", "a@b@c", "a b@c.d", "a..b@c.d", ".a@c.d", "a@c..d", "a@c.d, e@f.g",
                              "Ann <a@b", "Ann <>", "a@b\nBcc: c@d", "\"a\"b\"@c.d", "An\"n <a@b.c>"})
        EXPECT_FALSE(Validator::IsEmailValid(email)) << email;
}

}  // namespace
