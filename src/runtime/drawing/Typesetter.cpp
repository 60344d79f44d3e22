#include "runtime/drawing/Typesetter.h"

#include <algorithm>

#include "runtime/drawing/Font.h"
#include "runtime/drawing/PersianText.h"

namespace {

bool IsBlank(char32_t c) { return c == U' ' || c == U'\t'; }

// Characters that only control joining, direction or the look of the emoji before them.
bool IsInvisible(char32_t c) {
    return (c >= 0x200B && c <= 0x200F) || (c >= 0x202A && c <= 0x202E) || (c >= 0x2060 && c <= 0x2069) ||
           c == 0x20E3 || (c >= 0xFE00 && c <= 0xFE0F) || (c >= 0x1F3FB && c <= 0x1F3FF) || c == 0xFEFF || c == U'\r';
}

// Signs that stand above or below the letter before them.
bool IsSign(char32_t c) { return (c >= 0x300 && c <= 0x36F) || (c >= 0x64B && c <= 0x65F) || c == 0x670; }

bool IsPersianDigit(char32_t c) { return c >= U'۰' && c <= U'۹'; }

// Whether a digit belongs to a time like 12:34, that is to digits with a colon between them. Looks only a few letters
// to each side, because other people may write endless rows of digits.
bool IsInClock(std::u32string_view text, std::size_t place) {
    constexpr std::size_t reach = 8;
    const auto isPart = [text](std::size_t i) { return IsPersianDigit(text[i]) || text[i] == U':'; };
    std::size_t from = place, to = place;
    while (from > 0 && place - from < reach && isPart(from - 1)) from--;
    while (to + 1 < text.size() && to - place < reach && isPart(to + 1)) to++;
    return text.substr(0, to).find(U':', from + 1) != text.npos;
}

float WidestDigit(Font& font, bool bold) {
    float widest = 0;
    for (char32_t digit = U'۰'; digit <= U'۹'; digit++) widest = std::max(widest, font.Find(digit, bold).advance);
    return widest;
}

// Places a sign above or below the middle of its letter, without touching it.
Vector2 PlaceSign(const Rect& sign, const Rect& carrier) {
    constexpr float gap = 0.04f;
    const bool isAbove = sign.Center().y > 0.2f;
    const float shift =
        isAbove ? std::max(0.f, carrier.Top() + gap - sign.y) : std::min(0.f, carrier.y - gap - sign.Top());
    return {carrier.Center().x - sign.Center().x, shift};
}

}  // namespace

Typesetter::Typesetter(Font& font, MarkedText marked) : font(font), text(std::move(marked)) {
    const std::u32string& letters = text.letters;
    const int size = int(letters.size());
    for (int i = 0; i <= size;) {
        Word word = {.start = i};
        while (i < size && !IsBlank(letters[i]) && letters[i] != U'\n') i++;
        word.end = i;
        while (i < size && IsBlank(letters[i])) i++;
        word.endsParagraph = i == size || letters[i] == U'\n';
        word.width = Measure(word.start, word.end);
        word.gap = Measure(word.end, i);
        words.push_back(word);
        if (word.endsParagraph) i++;
    }
}

float Typesetter::ForEachLetter(const TextLine& line, const LetterAction& action) const {
    const std::u32string_view logical(&text.letters[line.start], std::size_t(line.end - line.start));
    std::vector<int> origins;
    const std::u32string visual = ToVisualOrder(logical, &origins, text.start);
    float x = 0;
    constexpr int mostSigns = 3;  // no language has more on a letter, and more would reach into other texts
    int signs = 0;
    Rect carrier;  // what the next sign stands on
    for (std::size_t i = 0; i < visual.size(); i++) {
        if (IsInvisible(visual[i])) continue;
        signs = IsSign(visual[i]) ? signs + 1 : 0;
        if (signs > mostSigns) continue;
        const int place = line.start + origins[i];
        const bool isBold = text.looks[text.lookOf[place]].bold;
        const Glyph& glyph = font.Find(IsBlank(visual[i]) ? U' ' : visual[i], isBold);
        if (IsSign(visual[i])) {
            const Vector2 origin = PlaceSign(glyph.ink, carrier);
            action(glyph, origin, place);
            const float top = std::max(carrier.Top(), origin.y + glyph.ink.Top());
            carrier.y = std::min(carrier.y, origin.y + glyph.ink.y);
            carrier.height = top - carrier.y;
            continue;
        }
        // Persian digits differ in width. In a clock all get the same room, or it would move with each second.
        const bool isClockDigit = IsPersianDigit(visual[i]) && IsInClock(text.letters, std::size_t(place));
        const float room = isClockDigit ? WidestDigit(font, isBold) : glyph.advance;
        const float left = x + (room - glyph.advance) / 2;
        action(glyph, {left, 0}, place);
        carrier = glyph.ink;
        carrier.x += left;
        x += room;
    }
    return x;
}

float Typesetter::Measure(int start, int end) const {
    float width = 0;
    const auto widen = [&width](const Glyph& glyph, Vector2 origin, int) {
        width = std::max(width, origin.x + glyph.advance);
    };
    const float next = ForEachLetter({start, end}, widen);
    return std::max(width, next);
}

float Typesetter::WidestWord() const { return std::ranges::max(words, {}, &Word::width).width; }

// Where to break a word that is too wide for a line. At least one letter stays before the break.
int Typesetter::LongestStart(int start, int end, float width) const {
    int longest = start + 1;
    while (longest < end && Measure(start, longest + 1) <= width) longest++;
    return longest;
}

// The rest of a word after a break, with its width. If the beginning of a long rest is already wider than a line, only
// this beginning is measured, to save time.
TextLine Typesetter::Rest(int start, int end, int lineLength, float lineWidth) const {
    const int beginning = std::min(end, start + 4 * lineLength);
    const float width = Measure(start, beginning);
    return {start, end, beginning == end || width > lineWidth ? width : Measure(start, end)};
}

std::vector<TextLine> Typesetter::BreakLines(float width) const {
    std::vector<TextLine> lines;
    TextLine line;
    float gap = 0;
    bool isEmpty = true;
    for (const Word& word : words) {
        if (isEmpty) {
            line = {word.start, word.end, word.width};
        } else if (line.width + gap + word.width <= width) {
            line.end = word.end;
            line.width += gap + word.width;
        } else {
            lines.push_back(line);
            line = {word.start, word.end, word.width};
        }
        while (line.width > width && line.end - line.start > 1) {
            const int end = LongestStart(line.start, line.end, width);
            if (end == line.end) break;
            lines.push_back({line.start, end, Measure(line.start, end)});
            line = Rest(end, line.end, end - line.start, width);
        }
        gap = word.gap;
        isEmpty = word.endsParagraph;
        if (word.endsParagraph) lines.push_back(line);
    }
    return lines;
}

std::vector<TextLine> Typesetter::BreakBetweenSentences(float width) const {
    if (words.empty() || std::ranges::find(words, true, &Word::endsParagraph) != words.end() - 1) return {};
    float whole = 0, firstWidth = 0;
    for (const Word& word : words) whole += word.width + (word.endsParagraph ? 0 : word.gap);
    std::vector<TextLine> lines;
    float widest = width;
    for (const Word& word : words) {
        firstWidth += word.width;
        const float lastWidth = whole - firstWidth - word.gap;
        const auto [shorter, longer] = std::minmax(firstWidth, lastWidth);
        if (EndsSentence(word.end) && longer <= widest && shorter > longer / 4) {  // "No." alone would look forgotten
            widest = longer;
            const int next = (&word + 1)->start;
            lines = {{words.front().start, word.end, firstWidth}, {next, words.back().end, lastWidth}};
        }
        firstWidth += word.gap;
    }
    return lines;
}

bool Typesetter::EndsSentence(int end) const {
    constexpr std::u32string_view signs = U".!?؟…";
    return end > 0 && signs.find(text.letters[std::size_t(end - 1)]) != signs.npos;
}
