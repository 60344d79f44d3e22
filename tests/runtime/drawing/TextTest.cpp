/*
 * Checks the way from a string to placed glyphs: Persian letters are joined and put in drawing
 * order, marks are turned into looks and links, and a layout breaks, shrinks, aligns or cuts the
 * result. The fixture tests share one font for measuring and laying out, so most expected widths
 * are measured from sample words and not written down as numbers. Each call of Set replaces what
 * the layout held before, so its letters, lines and links must be read before the next call.
 */
#include <ctime>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "runtime/drawing/Font.h"
#include "runtime/drawing/InstalledFonts.h"
#include "runtime/drawing/MarkedText.h"
#include "runtime/drawing/NullRenderer.h"
#include "runtime/drawing/PersianText.h"
#include "runtime/drawing/TextLayout.h"
#include "tests/support/ExpectedErrors.h"

namespace {

// The path is relative, so the tests must run in the folder that holds node_modules; the last test
// also expects CMakeLists.txt there.
constexpr const char* mediumVazirmatn = "node_modules/vazirmatn/fonts/ttf/Vazirmatn-Medium.ttf";

class TextTest : public testing::Test {
  protected:
    // Measures with the fixture's own font, so the result can be compared with what the layout
    // makes of the same text. Without a given width nothing limits a line, and only line breaks in
    // the text begin a new one.
    Vector2 SizeOf(std::string_view text, const TextStyle& style = {},
                   float width = std::numeric_limits<float>::infinity()) {
        return TextLayout::PreferredSize(font, text, style, width);
    }

    // Must stay above the font, which is built with it: members are made in the order of their
    // declaration and destroyed in reverse.
    NullRenderer renderer;
    // The second list, for bold files, is empty; the check for thickened letters depends on that.
    Font font{renderer, {{mediumVazirmatn}, {}}};
    TextLayout layout;
};

}  // namespace

TEST(PersianText, IsJoinedAndReorderedForDrawing) {
    // Visual order is what is drawn from left to right. The first case has four letters but three
    // glyphs: final meem, joined lam-alef, initial seen.
    const struct {
        const char* what;
        std::u32string logical, visual;
    } cases[] = {
        {"a lam-alef is one letter and leaves no gap", U"سلام", U"\uFEE1\uFEFC\uFEB3"},
        {"numbers keep their order", U"گل ۱۲۳", U"۱۲۳ \uFEDE\uFB94"},
        {"Latin words keep their order, and brackets are mirrored", U"بمب (TNT 2)", U"(TNT 2) \uFE90\uFEE4\uFE91"},
        {"a text without Arabic letters stays as it is", U"Level 12 (۳)!", U"Level 12 (۳)!"},
        {"text that is already joined stays as it is", U"\uFEE1\uFEFC\uFEB3 1", U"\uFEE1\uFEFC\uFEB3 1"},
        {"empty text stays empty", U"", U""},
    };
    for (const auto& [what, logical, visual] : cases) EXPECT_EQ(ToUtf8(ToVisualOrder(logical)), ToUtf8(visual)) << what;

    // The given start outweighs the Persian first letter: the word itself is still reversed, but
    // it stays at the left, before the Latin words.
    EXPECT_EQ(ToUtf8(ToVisualOrder(U"گل is in.", nullptr, LineStart::Left)), ToUtf8(U"\uFEDE\uFB94 is in."));

    std::vector<int> origins;
    ToVisualOrder(U"سلام", &origins);
    // Each drawn letter tells its index in the logical text. Meem was 3 and seen 0; the lam-alef
    // made of letters 1 and 2 carries the index of its alef, 2.
    EXPECT_THAT(origins, testing::ElementsAre(3, 2, 0));
    // The byte FF cannot occur in UTF-8, so it becomes one replacement character and its
    // neighbours survive. The escape ends before the Persian letter because that is no hexadecimal
    // digit.
    EXPECT_EQ(ToLetters("a\xFFق"), U"a\uFFFDق");
}

TEST(PersianText, BeginsWhereItsFirstLetterDoes) {
    // Unicode gives the symbols that flags are made of a left-to-right direction, so they need an
    // exception, or the flag would decide the side. U+2068 and U+2069 are the isolate marks around
    // inserted text.
    const struct {
        const char* what;
        std::u32string text;
        std::optional<LineStart> start;
    } cases[] = {
        {"Latin text with a Persian word", U"Hello گل", LineStart::Left},
        {"Persian text with a Latin word", U"گل Hello", LineStart::Right},
        {"emoji, digits and signs have no side", U"😀 (12) ۱۲؟ Hello گل", LineStart::Left},
        {"flags have no side", U"🇮🇷 گل", LineStart::Right},
        {"names within a sentence do not count", U"\u2068Ali\u2069 گل", LineStart::Right},
        {"text without letters", U"😀 12!", {}},
    };
    for (const auto& [what, text, start] : cases) EXPECT_EQ(StartOf(text), start) << what;
}

TEST(MarkedText, AppliesKnownMarksAndKeepsTheRestAsText) {
    // The bold and colour marks overlap instead of nesting, so closing one must leave the other in
    // force: b is bold, c is bold and red, d is just red. An unknown mark and a closing mark that
    // was not opened remain letters.
    const MarkedText text =
        MarkedText::Parse("1 < 2 <b>b<color=#ff0000>c</b>d</color> <link=\"shop\">e</link> <x></i>", {}, true);
    EXPECT_EQ(ToUtf8(text.letters), "1 < 2 bcd e <x></i>");
    // Goes from a letter to its index, from there to the index of its look, and so to the look. It
    // finds the first occurrence, so a letter asked for here must not occur earlier in the text.
    auto look = [&](char32_t letter) { return text.looks[text.lookOf[text.letters.find(letter)]]; };
    const Color red = {1, 0, 0};
    EXPECT_EQ(look(U'b'), (MarkedText::Look{.bold = true}));
    EXPECT_EQ(look(U'c'), (MarkedText::Look{.color = red, .bold = true}));
    EXPECT_EQ(look(U'd'), (MarkedText::Look{.color = red}));
    // The look holds an index into the list of links, not the name; 0 is "shop", which is stored
    // without its quotes.
    EXPECT_EQ(look(U'e'), (MarkedText::Look{.link = 0}));
    EXPECT_EQ(look(U'x'), MarkedText::Look{});
    EXPECT_THAT(text.links, testing::ElementsAre("shop"));

    EXPECT_EQ(ToUtf8(MarkedText::Parse("<b>a</b>", {}, false).letters), "<b>a</b>");
}

TEST_F(TextTest, PreferredSizeFitsTheText) {
    for (const char* text : {"one two three", "یک دو سه چهار", "single"}) {
        const Vector2 size = SizeOf(text);
        // The room is exactly the measured size. The style would permit a break or shrinking, so a
        // small difference between measuring and laying out would show as a second line or a size
        // below 30.
        layout.Set(font, text, {.wrap = true, .smallestSize = 5}, {0, 0, size.x, size.y});
        EXPECT_EQ(layout.LineCount(), 1) << text;
        EXPECT_EQ(layout.LetterSize(), 30) << text;

        // Twice the default size of 30, so both sides must double.
        const Vector2 twice = SizeOf(text, {.size = 60});
        EXPECT_NEAR(twice.x, 2 * size.x, 0.01f);
        EXPECT_NEAR(twice.y, 2 * size.y, 0.01f);
    }
    EXPECT_EQ(SizeOf(""), Vector2());
    EXPECT_GT(SizeOf("a\nb").y, 1.9f * SizeOf("a").y);
}

TEST_F(TextTest, LinesBreakInReadingOrder) {
    const float word = SizeOf("سلام").x;
    // Two and a half words of width hold two words and the space between them, so the third word
    // moves down.
    layout.Set(font, "سلام سلام اما", {.alignment = TextAlignment::UpperRight, .wrap = true}, {0, 0, word * 2.5f, 200});
    ASSERT_EQ(layout.LineCount(), 2);
    // The first words are in the upper line, which begins at the right.
    const TextLayout::Letter& last = layout.Letters().back();
    // Within a line the letters are stored from left to right, so the last one is the rightmost
    // letter of the lower line: the alef that begins the third word.
    EXPECT_EQ(last.glyph, &font.Find(U'\uFE8D'));
    EXPECT_LT(last.origin.y, layout.Letters().front().origin.y);
    // The advance is given for letter size 1, so at size 30 the letter ends at the right edge of
    // the room.
    EXPECT_NEAR(last.origin.x + last.glyph->advance * 30, word * 2.5f, 0.01f);

    layout.Set(font, "Donaudampfschifffahrt", {.wrap = true}, {0, 0, SizeOf("Donau").x + 1, 200});
    EXPECT_GT(layout.LineCount(), 3) << "a word that is too long breaks between its letters";
    EXPECT_LE(layout.Size().x, SizeOf("Donau").x + 1.1f);
    // A line must take at least one letter even if that is too wide, or breaking would make no
    // progress.
    layout.Set(font, "ab", {.wrap = true}, {0, 0, 0, 200});
    EXPECT_EQ(layout.LineCount(), 2) << "each letter has its own line without any width";
}

TEST_F(TextTest, WhatPlayersWriteRunsAsItsFirstLetterDoes) {
    // Wide enough for one Latin and one Persian word, so the text breaks in its middle.
    const Rect room(0, 0, SizeOf("Hello گل").x + 1, 200);
    const auto lines = [&](bool marks) {
        layout.Set(font, "Hello گل گل Hello", {.wrap = true, .marks = marks}, room);
        EXPECT_EQ(layout.LineCount(), 2);
        return std::pair(layout.Letters().front().glyph, layout.Letters().back().glyph);
    };
    // The layout points to the font's own glyphs, so addresses identify letters. They must stay
    // valid while more letters are looked up.
    const Glyph *h = &font.Find(U'H'), *o = &font.Find(U'o'), *gaf = &font.Find(U'\uFB94');
    EXPECT_EQ(lines(false), std::pair(h, o));
    // Read from the right, the upper line is drawn with the Persian word at its left, whose
    // leftmost glyph is the final lam. The lower line ends with the same word, whose rightmost
    // glyph is the initial gaf.
    EXPECT_EQ(lines(true), std::pair(&font.Find(U'\uFEDE'), gaf)) << "the game's own texts keep their direction";
}

TEST_F(TextTest, CentredTextLeavesNoSingleWordOnItsLastLine) {
    const Rect room(0, 0, SizeOf("one one one").x + 1, 200);
    // Filling the upper line would give three words and one; the widest line shows that they were
    // split two and two.
    layout.Set(font, "one one one one", {.wrap = true}, room);
    EXPECT_NEAR(layout.Size().x, SizeOf("one one").x, 0.01f);
    layout.Set(font, "one one on. One", {.wrap = true}, room);
    EXPECT_NEAR(layout.Size().x, SizeOf("one one on.").x, 0.01f) << "single word may stand alone if it is a sentence";
    layout.Set(font, "one one one one", {.alignment = TextAlignment::UpperLeft, .wrap = true}, room);
    EXPECT_NEAR(layout.Size().x, SizeOf("one one one").x, 0.01f) << "left-aligned text may end with a single word";
}

TEST_F(TextTest, CentredTextBreaksBetweenSentences) {
    // "Win" would still fit into the upper line, so a break before it must come from the end of
    // the sentence.
    const Rect room(0, 0, SizeOf("You need stars. Win").x + 1, 200);
    const auto widthOf = [&](const char* text) {
        layout.Set(font, text, {.wrap = true}, room);
        return layout.Size().x;
    };
    EXPECT_NEAR(widthOf("You need stars. Win a level!"), SizeOf("You need stars.").x, 0.01f);
    // A break after "No." would make the lower line exactly as wide as the text it is compared
    // with; a narrower result means that the break is elsewhere.
    EXPECT_LT(widthOf("No. He said nothing so"), SizeOf("He said nothing so").x)
        << "short sentence does not stand alone on a line";
}

// Other players may write such a long word.
TEST_F(TextTest, BreaksVeryLongWordsQuickly) {
    for (const auto& [letter, many] : {std::pair<std::string, int>("a", 100'000), {"۱", 10'000}}) {
        std::string word;
        const auto lines = [&](int letters) {
            // Adds just the letters still lacking, so the counts asked for must not decrease. The
            // size is in bytes and the Persian digit takes two, hence the division.
            for (int i = static_cast<int>(word.size() / letter.size()); i < letters; ++i) word += letter;
            layout.Set(font, word, {.wrap = true}, {0, 0, 500, 500});
            return layout.LineCount();
        };
        // Finds how many letters fit into one line: the loop stops at the first count that needs
        // two.
        int inOne = 1;
        while (lines(inOne + 1) == 1) ++inOne;
        const std::clock_t begin = std::clock();
        // This is the division rounded up. If 30 letters fitted, 100,000 would need 99,999 / 30 +
        // 1 = 3334 lines; lines below the room count too.
        EXPECT_EQ(lines(many), (many - 1) / inOne + 1) << letter;
        EXPECT_LT(std::clock() - begin, 5 * CLOCKS_PER_SEC) << letter;
    }
}

TEST_F(TextTest, LimitsAccentsOnALetter) {
    std::string tower = "a";
    for (int signs = 0; signs < 20; ++signs) tower += "\u0301";
    layout.Set(font, tower + "b\u0301", {}, {0, 0, 500, 500});
    // Of the tower's 21 letters four remain. The limit starts anew at the next letter, so b keeps
    // its accent.
    EXPECT_EQ(layout.Letters().size(), 4u + 2u);
    // Seven code points in all: the heart and the thumb have one sign after them, the digit has
    // two.
    layout.Set(font, "❤️👍🏽1️⃣", {}, {0, 0, 500, 500});
    EXPECT_EQ(layout.Letters().size(), 3u) << "emoji with a skin colour or a frame is one letter";
}

TEST_F(TextTest, PlayerNamesStayInsideTheirRectangle) {
    const Rect room(10, 10, 100, 40);
    const TextStyle name{.size = 20, .smallestSize = 10, .marks = false};
    layout.Set(font, "a\nb\nc", name, room);
    // Line breaks in such a name begin no new line, and it does not shrink either.
    EXPECT_EQ(layout.LineCount(), 1);
    EXPECT_EQ(layout.LetterSize(), 20);
    for (const bool wrap : {false, true}) {
        TextStyle style = name;
        style.wrap = wrap;
        // Even at size 10 so many letters do not fit, so the layout must cut them, while more than
        // ten still have to remain.
        layout.Set(font, std::string(200, 'a'), style, room);
        EXPECT_GT(layout.Letters().size(), 10u);
        for (const TextLayout::Letter& letter : layout.Letters()) EXPECT_TRUE(room.Contains(letter.origin)) << wrap;
    }
    layout.Set(font, "The beginning " + std::string(200, 'a'), {.wrap = true, .smallestSize = 20, .marks = false},
               room);
    EXPECT_EQ(layout.Letters().front().glyph, &font.Find(U'T')) << "cut text shows its beginning";
}

TEST_F(TextTest, PersianClockKeepsItsWidth) {
    // The digit one is narrower than the others, so in a clock it gets extra room; otherwise the
    // text would change its width as time passes.
    EXPECT_NEAR(SizeOf("۱۱:۱۱:۱۱").x, SizeOf("۲۳:۳۴:۵۶").x, 0.01f);
    EXPECT_LT(SizeOf("۱۱").x, SizeOf("۳۳").x) << "numbers outside a clock have no gaps";
}

TEST_F(TextTest, ShrinksUntilItFits) {
    // In the last case "one" fills the width at size 15. At size 30 the six letters could stand
    // one below another in the nine lines of height, so a larger result would mean broken words.
    const struct {
        const char* what;
        bool wrap;
        Vector2 room;
        float smallest, low, high;
    } cases[] = {
        {"text shrinks to half its size in half its width", false, SizeOf("one two") / 2, 1, 14.5f, 15},
        {"text does not shrink below its smallest size", false, SizeOf("one two") / 10, 20, 20, 20},
        {"text with enough room does not shrink", false, SizeOf("one two") * 3, 1, 30, 30},
        {"text shrinks before its words are broken", true, SizeOf("one") * Vector2(0.5f, 9), 1, 14, 15},
    };
    for (const auto& [what, wrap, room, smallest, low, high] : cases) {
        layout.Set(font, "one two", {.wrap = wrap, .smallestSize = smallest}, {0, 0, room.x, room.y});
        EXPECT_GE(layout.LetterSize(), low) << what;
        EXPECT_LE(layout.LetterSize(), high) << what;
    }
}

TEST_F(TextTest, LinksHaveTheirRectangles) {
    layout.Set(font, "go <link=shop>to the shop</link> now", {.alignment = TextAlignment::UpperLeft},
               {100, 100, 500, 100});
    ASSERT_EQ(layout.Links().size(), 1u);
    EXPECT_EQ(layout.Links()[0].name, "shop");
    const Rect rect = layout.Links()[0].rect;
    // The width of "go " is found by measuring it with the next letter and taking that letter off,
    // so it does not matter how a space at the end is measured.
    EXPECT_NEAR(rect.x, 100 + SizeOf("go t").x - SizeOf("t").x, 0.01f);
    EXPECT_NEAR(rect.width, SizeOf("to the shop").x, 0.01f);
    // The room reaches from 100 to 200 and y grows upwards, so the first line touches 200.
    EXPECT_NEAR(rect.Top(), 200, 0.01f);

    layout.Set(font, "<link=a>one two three</link>", {.wrap = true}, {0, 0, SizeOf("one two").x + 1, 100});
    EXPECT_EQ(layout.Links().size(), 2u) << "link has one rectangle for each line";
}

TEST_F(TextTest, LettersComeFromTheFirstFontFileThatHasThem) {
    EXPECT_EQ(font.Find(U'王').origin, font.Find(U'\uFFFD').origin)
        << "letter in no font file is drawn as the replacement character";
    // The second argument asks for a bold letter.
    EXPECT_TRUE(font.Find(U'A', true).thicken) << "bold letter is thickened without a bold font file";
    EXPECT_FALSE(font.Find(U'A').thicken);
    EXPECT_NE(font.Find(U'\uFBA4').origin, font.Find(U'\uFFFD').origin)
        << "joined form missing in the font is replaced by its plain letter";
    Font installed(renderer, InstalledFonts);
    for (const bool isBold : {false, true})
        EXPECT_NE(installed.Find(U'😀', isBold).origin, installed.Find(U'\uFFFD', isBold).origin)
            << "game has pictures for the emoji that players write";

    // An expected error must be announced before the font is made, since the files are opened
    // there. A missing file is reported and passed over, and the next one supplies the letters.
    ExpectError("missing.ttf");
    Font late(renderer, {{"missing.ttf", mediumVazirmatn}, {}});
    EXPECT_EQ(late.Find(U'A').advance, font.Find(U'A').advance);
    // This file exists but is no font, and no other is listed, so the error is followed by an
    // exception.
    ExpectError("CMakeLists.txt");
    EXPECT_THROW(Font(renderer, {{"CMakeLists.txt"}, {}}), std::runtime_error);
}
