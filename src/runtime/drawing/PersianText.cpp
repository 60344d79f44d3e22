/*
 * Converts between UTF-8 and single letters, and prepares lines of Persian text for drawing from
 * left to right. The functions share no state and work on letters in the order of reading; only
 * ToVisualOrder changes that order, with the help of FriBidi. It needs to know the side at which
 * the line begins, which StartOf can find from the letters.
 */
#include "runtime/drawing/PersianText.h"

#include <algorithm>
#include <fribidi.h>
#include <numeric>
#include <utf8proc.h>

std::u32string ToLetters(std::string_view utf8) {
    std::u32string letters;
    letters.reserve(utf8.size());
    const auto* at = reinterpret_cast<const utf8proc_uint8_t*>(utf8.data());
    for (auto left = utf8proc_ssize_t(utf8.size()); left > 0;) {
        utf8proc_int32_t letter = 0;
        const utf8proc_ssize_t length = utf8proc_iterate(at, left, &letter);
        // Broken UTF-8 does not stop the reading: one byte is replaced by U+FFFD and the next one
        // is tried. A three-byte letter that is cut off after two bytes gives two such signs.
        letters.push_back(length > 0 ? char32_t(letter) : U'\uFFFD');
        at += std::max<utf8proc_ssize_t>(length, 1);
        left -= std::max<utf8proc_ssize_t>(length, 1);
    }
    return letters;
}

std::string ToUtf8(std::u32string_view letters) {
    std::string utf8;
    for (const char32_t letter : letters) {
        utf8proc_uint8_t bytes[4];
        utf8.append(reinterpret_cast<char*>(bytes), std::size_t(utf8proc_encode_char(utf8proc_int32_t(letter), bytes)));
    }
    return utf8;
}

// U+064A becomes U+06CC, and U+0660 to U+0669 become U+06F0 to U+06F9.
std::string WithPersianLetters(std::string utf8) {
    // Works on the bytes in place, since both forms take two: D9 8A becomes DB 8C, and D9 A0
    // becomes DB B0. Comparing i + 1 with the size keeps an empty text from wrapping around.
    for (std::size_t i = 0; i + 1 < utf8.size(); ++i) {
        const auto second = static_cast<unsigned char>(utf8[i + 1]);
        const bool isYeh = second == 0x8A, isDigit = second >= 0xA0 && second <= 0xA9;
        if (utf8[i] != '\xD9' || !(isYeh || isDigit)) continue;
        utf8[i] = '\xDB';
        utf8[i + 1] = static_cast<char>(isYeh ? 0x8C : second + 0x10);
    }
    return utf8;
}

bool NeedsJoining(std::u32string_view text) {
    return std::ranges::any_of(text, [](char32_t c) {
        // The joined forms, from U+FB50 and U+FE70 on, lie outside these ranges, and so do the
        // Persian digits from U+06F0 to U+06F9.
        return (c >= 0x620 && c <= 0x64A) || (c >= 0x66E && c <= 0x6D5 && c != 0x670) || (c >= 0x6EE && c <= 0x6EF) ||
               (c >= 0x6FA && c <= 0x6FF) || (c >= 0x750 && c <= 0x77F);
    });
}

std::optional<LineStart> StartOf(std::u32string_view text) {
    constexpr char32_t NameStart = 0x2068, NameEnd = 0x2069;
    bool isInName = false;
    for (const char32_t c : text) {
        // Names do not nest: a single end sign ends the name, however many start signs came
        // before.
        if (c == NameStart || c == NameEnd) isInName = c == NameStart;
        // Flags and some other emoji have a side of their own in Unicode, so only letters are asked.
        const utf8proc_property_t& known = *utf8proc_get_property(utf8proc_int32_t(c));
        // The categories from LU to LO are adjacent and cover all kinds of letters.
        if (isInName || known.category < UTF8PROC_CATEGORY_LU || known.category > UTF8PROC_CATEGORY_LO) continue;
        if (known.bidi_class == UTF8PROC_BIDI_CLASS_L) return LineStart::Left;
        if (known.bidi_class == UTF8PROC_BIDI_CLASS_R || known.bidi_class == UTF8PROC_BIDI_CLASS_AL)
            return LineStart::Right;
    }
    return {};
}

std::u32string ToVisualOrder(std::u32string_view line, std::vector<int>* origins, LineStart start) {
    if (!NeedsJoining(line)) {
        if (origins) {
            origins->resize(line.size());
            std::iota(origins->begin(), origins->end(), 0);
        }
        return std::u32string(line);
    }
    std::vector<FriBidiChar> logical(line.begin(), line.end());
    std::vector<FriBidiChar> visual(line.size() + 1);
    std::vector<FriBidiStrIndex> places(line.size());
    FriBidiParType direction = start == LineStart::Left ? FRIBIDI_PAR_LTR : FRIBIDI_PAR_RTL;
    // Of the two lists of places that FriBidi offers, this asks for the one from visual to
    // logical: places[i] is where the letter now at i stood in the line.
    fribidi_log2vis(logical.data(), FriBidiStrIndex(line.size()), &direction, visual.data(), nullptr, places.data(),
                    nullptr);
    std::u32string result;
    if (origins) origins->clear();
    for (std::size_t i = 0; i < line.size(); i++) {
        if (visual[i] == FRIBIDI_CHAR_FILL) continue;  // stands for an alef that was joined with the lam before it
        result.push_back(visual[i]);
        // Grows together with the result, so both have the same length. Each joined lam and alef
        // makes them one shorter than the line.
        if (origins) origins->push_back(places[i]);
    }
    return result;
}
