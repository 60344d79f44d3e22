#include "foundation/platform/TextEx.h"

#include <algorithm>

#include "foundation/base/ScenorEx.h"
#include "runtime/drawing/PersianText.h"

namespace {

constexpr std::string_view NameStart = "\u2068", NameEnd = "\u2069";  // text between them keeps its own direction

bool IsLatin(char letter) { return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z'); }
bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }

// Turns "1,250.5" into "۱٬۲۵۰٫۵", and "???" into "؟؟؟". Words with Latin letters, such as codes, keep their digits. So
// do style tags, names in a sentence, and texts written only in Latin letters, as those are names, too.
std::string WithoutLatinDigits(std::string_view text, bool runsLeft) {
    const std::string_view whole = text;
    const bool isLatin = !ScenorEx::HasRtl(text);
    std::string shown;
    while (!text.empty()) {
        if (text[0] == ' ' || text[0] == '\n') {
            shown += text[0];
            text.remove_prefix(1);
            continue;
        }
        const bool isTag = text[0] == '<', isName = text.starts_with(NameStart);
        const std::size_t end = isName ? text.find(NameEnd) : isTag ? text.find('>') : text.find_first_of(" \n<", 1);
        const std::string_view word = text.substr(0, end == std::string_view::npos ? end : end + isTag);
        text.remove_prefix(word.size());
        if (isTag || isName || std::ranges::any_of(word, IsLatin)) {
            if (isLatin && !isTag) return std::string(whole);
            shown += word;
            continue;
        }
        // In text that runs to the left, a plus has to be written behind its number to appear on its left.
        const bool isPlusMoved = runsLeft && !isLatin && word.size() > 1 && word[0] == '+' && IsDigit(word[1]);
        for (std::size_t i = isPlusMoved; i < word.size(); ++i) {
            const bool isInNumber = i > 0 && i + 1 < word.size() && IsDigit(word[i - 1]) && IsDigit(word[i + 1]);
            if (IsDigit(word[i]))
                shown += {'\xDB', static_cast<char>(0xB0 + (word[i] - '0'))};  // the Persian digit in UTF-8
            else if (isInNumber && word[i] == ',')
                shown += "٬";
            else if (isInNumber && word[i] == '.')
                shown += "٫";
            else if (word[i] == '?')
                shown += "؟";
            else
                shown += word[i];
        }
        if (isPlusMoved) shown += '+';
    }
    return shown;
}

// The first letter decides, as tags, quotes and numbers may stand before it. Without any letter, the first character
// does.
bool BeginsOnTheRight(std::string_view text) {
    const std::string_view whole = text;
    while (!text.empty()) {
        const std::size_t tagStart = text.find('<'), tagEnd = text.find('>', tagStart);
        const bool hasTag = tagEnd != std::string_view::npos;
        if (const auto start = StartOf(ToLetters(text.substr(0, hasTag ? tagStart : text.size()))))
            return start == LineStart::Right;
        text.remove_prefix(hasTag ? tagEnd + 1 : text.size());
    }
    return ScenorEx::IsRtl(whole);
}

}  // namespace

void TextEx::SetText(Text& element, std::string_view text, bool autoRtl, bool forcePersian) {
    if (autoRtl && !text.empty()) FitAlignment(element, BeginsOnTheRight(text));
    if (forcePersian) {
        // What players write may be Latin with some Persian words.
        const bool runsLeft = element.Style().marks || StartOf(ToLetters(text)) != LineStart::Left;
        element.SetText(WithPersianLetters(WithoutLatinDigits(text, runsLeft)));
    } else if (ScenorEx::HasRtl(text)) {
        element.SetText(WithPersianLetters(std::string(text)));
    } else {
        element.SetText(text);
    }
}

std::string TextEx::AsWritten(std::string_view name) { return std::string(NameStart).append(name).append(NameEnd); }

void TextEx::FitAlignment(Text& element, bool rtl) {
    // TextAlignment has three values for each row: left, centred and right.
    constexpr int Left = 0, Center = 1, Right = 2, Columns = 3;
    const int alignment = static_cast<int>(element.Style().alignment);
    const int column = alignment % Columns;
    if (column != Center) element.SetAlignment(static_cast<TextAlignment>(alignment - column + (rtl ? Right : Left)));
}
