#include "foundation/base/StringExtension.h"

#include "kit/Text.h"

namespace StringExtension {

std::string FirstCharToUpper(std::string_view text) {
    std::size_t end = text.empty() ? 0 : 1;
    while (end < text.size() && (static_cast<unsigned char>(text[end]) & 0xC0) == 0x80) ++end;
    return Uppered(text.substr(0, end)).append(text.substr(end));
}

std::string ToSplitCamelCase(std::string_view text) {
    const auto isLower = [](char16_t character) { return KindOf(character) == CharacterKind::LowerLetter; };
    // First separates an acronym from the word after it ("XMLParser"), then each word from the next ("playerStats").
    std::u16string acronyms;
    const std::u16string given = ToUtf16(text);
    for (std::size_t i = 0; i < given.size(); ++i) {
        acronyms += given[i];
        if (i + 2 < given.size() && !isLower(given[i]) && !isLower(given[i + 1]) && isLower(given[i + 2])) {
            acronyms.append(u" ").append(given, i + 1, 2);
            i += 2;
        }
    }
    std::u16string words;
    for (std::size_t i = 0; i < acronyms.size(); ++i) {
        words += acronyms[i];
        if (i + 1 < acronyms.size() && isLower(acronyms[i]) && !isLower(acronyms[i + 1])) {
            words.append(u" ").append(acronyms, i + 1, 1);
            ++i;
        }
    }
    return FirstCharToUpper(FromUtf16(words));
}

}  // namespace StringExtension
