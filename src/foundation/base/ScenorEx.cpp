#include "foundation/base/ScenorEx.h"

#include <cmath>
#include <stdexcept>
#include <utility>

#include "kit/Numbers.h"
#include "kit/Text.h"

namespace ScenorEx {

bool HasContent(std::string_view text, std::size_t minLength) { return !text.empty() && TextLength(text) >= minLength; }

bool ToBoolean(std::string_view text) { return Lowered(text) == "true"; }

int ToInt(std::string_view text, int defaultValue) { return ToNumber<int>(text).value_or(defaultValue); }

float ToFloat(std::string_view text, float defaultValue) { return ToNumber<float>(text).value_or(defaultValue); }

int ToInt(float value) {
    const float nearest = std::nearbyint(value);
    if (!(nearest >= -0x1p31f && nearest < 0x1p31f))
        throw std::out_of_range("No whole number is near " + std::to_string(value));
    return static_cast<int>(nearest);
}

// Hebrew, Arabic and Persian letters have numbers above 1000. So have Cyrillic ones, which therefore count, too.
bool IsRtl(std::string_view text) { return !text.empty() && ToUtf16(text)[0] > 1000; }

bool HasRtl(std::string_view text) {
    return std::ranges::any_of(ToUtf16(text), [](char16_t character) { return character > 999; });
}

bool IsLetterOrDigit(std::string_view text) {
    return !text.empty() && std::ranges::all_of(ToUtf16(text), [](char16_t character) {
        return character == u' ' || KindOf(character) != CharacterKind::Other;
    });
}

std::string CleanFromCode(std::string_view text) { return Replaced(text, "\"", "'"); }

std::string CleanForPersian(std::string_view text) { return Replaced(text, "\u064A", "\u06CC"); }

std::string TypedCode(std::string_view text) {
    std::u16string code = ToUtf16(Uppered(Trimmed(text)));
    for (char16_t& character : code)
        for (const char16_t zero : {u'\u0660', u'\u06F0'})
            if (character >= zero && character <= zero + 9) character += u'0' - zero;
    return FromUtf16(code);
}

std::string Persian(std::string_view text, bool force, LineShaper shape) {
    if (!force && !IsRtl(text)) return std::string(text);
    std::string shaped;
    for (const std::string& line : Split(CleanForPersian(text), "\n"))
        shaped.append(shaped.empty() ? "" : "\n").append(shape(line));
    std::u16string result = ToUtf16(shaped);
    std::erase(result, u'\u200C');  // the zero-width non-joiner, which has done its work of separating letters
    for (char16_t& character : result)
        if (character >= u'\u0660' && character <= u'\u0669') character += u'\u06F0' - u'\u0660';
    return FromUtf16(result);
}

}  // namespace ScenorEx
