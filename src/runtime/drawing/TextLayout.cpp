/*
 * Lays out a text in a rectangle as placed letters and link areas. Set prepares a Typesetter,
 * finds the letter size, breaks the text into lines, and lets AddLine place each one from the top
 * down. The typesetter measures in letters of size 1, so widths and heights are divided by the
 * letter size on the way in and multiplied by it on the way out. PreferredSize uses the same
 * measuring without placing anything.
 */
#include "runtime/drawing/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "runtime/drawing/Font.h"
#include "runtime/drawing/Typesetter.h"

namespace {

constexpr float infinite = std::numeric_limits<float>::infinity();
constexpr float tolerance = 0.001f;  // so that a rectangle made from a preferred size holds its text

Typesetter Prepare(Font& font, std::string_view text, const TextStyle& style) {
    MarkedText marked = MarkedText::Parse(text, {.bold = style.bold, .italic = style.italic}, style.marks);
    // Without marks and wrapping, a line break in the text becomes a space, so the text runs on in
    // one line.
    if (!style.marks && !style.wrap) std::ranges::replace(marked.letters, U'\n', U' ');
    return {font, std::move(marked)};
}

// For letters of size 1.
Vector2 SizeOf(const Font& font, const std::vector<TextLine>& lines, const TextStyle& style) {
    // Three lines have two distances between them; the ascent of the first and the descent of the
    // last are added once.
    const float between = float(lines.size() - 1) * font.LineHeight() * style.lineSpacing;
    return {std::ranges::max(lines, {}, &TextLine::width).width, between + font.Ascent() + font.Descent()};
}

std::vector<TextLine> BreakLines(const Typesetter& typesetter, const TextStyle& style, float width, float letterSize) {
    return typesetter.BreakLines(style.wrap ? width / letterSize + tolerance : infinite);
}

// A single word below long lines looks forgotten, unless it is a sentence of its own. Lines that end like this are
// broken again, as evenly as their number allows. If there are two lines and enough room, each ends with a sentence.
std::vector<TextLine> EvenOut(const Typesetter& typesetter, std::vector<TextLine> lines, float width) {
    // Tried before the test for a short last line, so two lines that can be split between
    // sentences are split even if they are even already.
    if (lines.size() == 2)
        if (std::vector<TextLine> sentences = typesetter.BreakBetweenSentences(width); !sentences.empty())
            return sentences;
    float enough = std::ranges::max(lines, {}, &TextLine::width).width;
    // The count is tested first, because the last test reads the line before the last. With a
    // widest line of 10, a last line of 6 stays as it is, while one of 4 goes on to the search.
    if (lines.size() < 2 || lines.back().width > enough / 2 || typesetter.EndsSentence(lines.end()[-2].end))
        return lines;
    // Halves the range between a width that keeps the number of lines and the widest word. From 10
    // and 4 it tries 7, then 5.5 if 7 needed no further line, or 8.5 if it did. `lines` is
    // replaced only by a break without more lines.
    float tooNarrow = typesetter.WidestWord();
    while (enough - tooNarrow > 0.1f) {
        const float middle = (enough + tooNarrow) / 2;
        std::vector<TextLine> narrower = typesetter.BreakLines(middle);
        if (narrower.size() > lines.size()) {
            tooNarrow = middle;
        } else {
            enough = middle;
            lines = std::move(narrower);
        }
    }
    return lines;
}

// How many lines fit into this height, but at least one.
std::size_t LinesThatFit(const Font& font, const TextStyle& style, float height) {
    // Counts the lines after the first: a height of 3.6 with 1.2 for ascent and descent and 1.2
    // between lines gives 2, so 3 lines in all. The clamp keeps the cast in range when the height
    // is too small even for one.
    const float further = (height - font.Ascent() - font.Descent()) / (font.LineHeight() * style.lineSpacing);
    return 1 + static_cast<std::size_t>(std::clamp(further + 2 * tolerance, 0.f, 1e6f));
}

// The largest letter size at which the text fits, from the style's smallest size to its usual one.
float FittingSize(const Font& font, const Typesetter& typesetter, const TextStyle& style, Vector2 room) {
    auto fits = [&](float letterSize) {
        const Vector2 size = SizeOf(font, BreakLines(typesetter, style, room.x, letterSize), style) * letterSize;
        return size.x <= room.x + tolerance * letterSize && size.y <= room.y + tolerance * letterSize &&
               typesetter.WidestWord() * letterSize <= room.x + tolerance * letterSize;
    };
    if (style.smallestSize <= 0 || style.smallestSize >= style.size || fits(style.size)) return style.size;
    // `good` is not tested at the start, so the smallest size is the answer even if the text does
    // not fit there either. From 12 to 24 the search takes six steps, 18 first.
    float good = style.smallestSize;
    float bad = style.size;
    while (bad - good > 0.25f) {
        const float middle = (good + bad) / 2;
        (fits(middle) ? good : bad) = middle;
    }
    return good;
}

}  // namespace

Vector2 TextLayout::PreferredSize(Font& font, std::string_view text, const TextStyle& style, float width) {
    if (text.empty()) return {};
    const Typesetter typesetter = Prepare(font, text, style);
    // Breaks at `width` even if the style does not wrap, and measures at the style's usual size,
    // without shrinking.
    return SizeOf(font, typesetter.BreakLines(width / style.size + tolerance), style) * style.size;
}

void TextLayout::Set(Font& newFont, std::string_view newText, const TextStyle& newStyle, const Rect& newRect) {
    // Callers may repeat a call with the same values at little cost. The font is compared by its
    // address only.
    if (font == &newFont && text == newText && style == newStyle && rect == newRect) return;
    font = &newFont;
    text = newText;
    style = newStyle;
    rect = newRect;
    letters.clear();
    links.clear();
    size = {};
    lineCount = 0;
    letterSize = style.size;
    if (text.empty()) return;

    const Typesetter typesetter = Prepare(*font, text, style);
    letterSize = FittingSize(*font, typesetter, style, rect.Size());
    const int column = int(style.alignment) % 3;  // 0, 1 or 2 halves of the free room lie before the text
    std::vector<TextLine> lines = BreakLines(typesetter, style, rect.width, letterSize);
    if (style.wrap && column == 1) lines = EvenOut(typesetter, std::move(lines), rect.width / letterSize + tolerance);
    const bool endsAtEdge = !style.marks && style.smallestSize > 0;
    // Cut before the size is measured, so `size` and `lineCount` describe only the lines that are
    // kept.
    if (endsAtEdge) lines.resize(std::min(lines.size(), LinesThatFit(*font, style, rect.height / letterSize)));
    size = SizeOf(*font, lines, style) * letterSize;
    lineCount = int(lines.size());

    // 0 is the top, 1 the middle and 2 the bottom: alignment 5 gives row 1 and column 2. With y
    // pointing up, a text 60 high in a rectangle of 100 starts 20 below the top edge in row 1.
    const int row = int(style.alignment) / 3;
    float y = rect.Top() - (rect.height - size.y) * float(row) / 2 - font->Ascent() * letterSize;
    for (const TextLine& line : lines) {
        const float x = rect.x + (rect.width - line.width * letterSize) * float(column) / 2;
        AddLine(typesetter, line, {x, y});
        y -= font->LineHeight() * style.lineSpacing * letterSize;
    }
    if (endsAtEdge)
        std::erase_if(letters, [this](const Letter& letter) {
            // The centre of the ink decides, so a letter that crosses the edge by less than half
            // stays whole.
            return !rect.Contains(letter.origin + letter.glyph->ink.Center() * letterSize);
        });
}

void TextLayout::AddLine(const Typesetter& typesetter, const TextLine& line, Vector2 start) {
    const MarkedText& marked = typesetter.Text();
    // The search for a link starts here, so a link that runs over two lines gets a rectangle on
    // each.
    const std::size_t firstLink = links.size();
    typesetter.ForEachLetter(line, [&](const Glyph& glyph, Vector2 origin, int place) {
        const MarkedText::Look& look = marked.looks[marked.lookOf[place]];
        const Vector2 at = start + origin * letterSize;
        // Keeps the glyph's address, so the glyph has to outlive the letters. One without a
        // texture is not stored, but still widens its link below.
        if (glyph.texture) letters.push_back({&glyph, at, look.color, look.italic});
        if (look.link < 0) return;

        const std::string& name = marked.links[look.link];
        auto link = std::find_if(links.begin() + firstLink, links.end(), [&](const Link& l) { return l.name == name; });
        const float right = at.x + glyph.advance * letterSize;
        if (link == links.end()) {
            const float low = start.y - font->Descent() * letterSize;
            links.push_back({name, {at.x, low, right - at.x, (font->Ascent() + font->Descent()) * letterSize}});
        } else {
            // Taken before x changes, because the right edge depends on x. A link from 10 to 18
            // followed by a letter from 18 to 25 becomes 15 wide.
            const float end = std::max(link->rect.Right(), right);
            link->rect.x = std::min(link->rect.x, at.x);
            link->rect.width = end - link->rect.x;
        }
    });
}
