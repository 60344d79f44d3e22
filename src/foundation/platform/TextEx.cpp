#include "foundation/platform/TextEx.h"

#include "foundation/base/ScenorEx.h"

namespace {

// U+0660 to U+0669 as U+06F0 to U+06F9.
std::string WithPersianDigits(std::string text) {
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        const auto second = static_cast<unsigned char>(text[i + 1]);
        if (text[i] != '\xD9' || second < 0xA0 || second > 0xA9) continue;
        text[i] = '\xDB';
        text[i + 1] = static_cast<char>(second + 0x10);
    }
    return text;
}

}  // namespace

void TextEx::SetText(Text& element, std::string_view text, bool autoRtl, bool forcePersian) {
    if (autoRtl && !text.empty()) FitAlignment(element, ScenorEx::IsRtl(text));
    if (forcePersian || ScenorEx::HasRtl(text))
        element.SetText(WithPersianDigits(ScenorEx::CleanForPersian(text)));
    else
        element.SetText(text);
}

void TextEx::FitAlignment(Text& element, bool rtl) {
    const int alignment = static_cast<int>(element.Style().alignment);
    const int column = alignment % 3;
    if (column != 1) element.SetAlignment(static_cast<TextAlignment>(alignment - column + (rtl ? 2 : 0)));
}
