#include "kit/Text.h"

#include <utf8proc.h>

namespace {

constexpr char32_t Replacement = 0xFFFD;

struct Decoded {
    char32_t character;
    std::size_t length;
    bool valid = true;
};

Decoded Decode(std::string_view text, std::size_t at) {
    const auto first = static_cast<unsigned char>(text[at]);
    if (first < 0x80) return {first, 1};
    utf8proc_int32_t character;
    const auto* start = reinterpret_cast<const utf8proc_uint8_t*>(text.data() + at);
    const auto length = utf8proc_iterate(start, static_cast<utf8proc_ssize_t>(text.size() - at), &character);
    if (length > 0) return {static_cast<char32_t>(character), static_cast<std::size_t>(length)};
    std::size_t end = at + 1;
    while (end < text.size() && (static_cast<unsigned char>(text[end]) & 0xC0) == 0x80) ++end;
    return {Replacement, end - at, false};
}

void Append(std::string& text, char32_t character) {
    utf8proc_uint8_t bytes[4];
    const auto length = utf8proc_encode_char(static_cast<utf8proc_int32_t>(character), bytes);
    text.append(reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(length));
}

template <class Change>
std::string Changed(std::string_view text, Change change) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const Decoded next = Decode(text, at);
        Append(result, static_cast<char32_t>(change(static_cast<utf8proc_int32_t>(next.character))));
        at += next.length;
    }
    return result;
}

bool IsSpace(char32_t character) {
    if (character < 0x80) return character == ' ' || (character >= '\t' && character <= '\r');
    const utf8proc_category_t category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
    return category == UTF8PROC_CATEGORY_ZS || category == UTF8PROC_CATEGORY_ZL || category == UTF8PROC_CATEGORY_ZP ||
           character == 0x85;
}

}  // namespace

std::string RepairUtf8(std::string_view text) {
    std::string repaired;
    std::size_t kept = 0;
    for (std::size_t at = 0; at < text.size();) {
        if (static_cast<unsigned char>(text[at]) < 0x80) {
            ++at;
            continue;
        }
        const Decoded next = Decode(text, at);
        if (!next.valid) {
            repaired.append(text, kept, at - kept);
            Append(repaired, Replacement);
            kept = at + next.length;
        }
        at += next.length;
    }
    return repaired.append(text, kept);
}

std::size_t TextLength(std::string_view text) {
    std::size_t length = 0;
    for (std::size_t at = 0; at < text.size();) {
        const Decoded next = Decode(text, at);
        length += next.character > 0xFFFF ? 2 : 1;
        at += next.length;
    }
    return length;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const Decoded next = Decode(text, at);
        if (next.character > 0xFFFF) {
            units += static_cast<char16_t>(0xD7C0 + (next.character >> 10));
            units += static_cast<char16_t>(0xDC00 + (next.character & 0x3FF));
        } else {
            units += static_cast<char16_t>(next.character);
        }
        at += next.length;
    }
    return units;
}

std::string FromUtf16(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (std::size_t at = 0; at < text.size(); ++at) {
        char32_t character = text[at];
        if (character >= 0xD800 && character <= 0xDFFF) {
            const char32_t low = at + 1 < text.size() ? text[at + 1] : 0;
            if (character < 0xDC00 && low >= 0xDC00 && low <= 0xDFFF) {
                character = 0x10000 + ((character - 0xD800) << 10) + (low - 0xDC00);
                ++at;
            } else {
                character = Replacement;
            }
        }
        Append(result, character);
    }
    return result;
}

std::string_view Trimmed(std::string_view text) {
    while (!text.empty()) {
        const Decoded first = Decode(text, 0);
        if (!IsSpace(first.character)) break;
        text.remove_prefix(first.length);
    }
    while (!text.empty()) {
        std::size_t start = text.size() - 1;
        while (start > 0 && (static_cast<unsigned char>(text[start]) & 0xC0) == 0x80) --start;
        if (!IsSpace(Decode(text, start).character)) break;
        text.remove_suffix(text.size() - start);
    }
    return text;
}

std::string Lowered(std::string_view text) { return Changed(text, utf8proc_tolower); }

std::string Uppered(std::string_view text) { return Changed(text, utf8proc_toupper); }

std::string Replaced(std::string_view text, std::string_view what, std::string_view with) {
    std::string result;
    std::size_t kept = 0;
    if (!what.empty())
        for (std::size_t at = text.find(what); at != text.npos; at = text.find(what, kept)) {
            result.append(text, kept, at - kept).append(with);
            kept = at + what.size();
        }
    return result.append(text, kept);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    std::size_t start = 0;
    if (!separator.empty())
        for (std::size_t at = text.find(separator); at != text.npos; at = text.find(separator, start)) {
            pieces.emplace_back(text.substr(start, at - start));
            start = at + separator.size();
        }
    pieces.emplace_back(text.substr(start));
    return pieces;
}

CharacterKind KindOf(char16_t character) {
    switch (utf8proc_category(character)) {
        case UTF8PROC_CATEGORY_LL:
            return CharacterKind::LowerLetter;
        case UTF8PROC_CATEGORY_LU:
        case UTF8PROC_CATEGORY_LT:
        case UTF8PROC_CATEGORY_LM:
        case UTF8PROC_CATEGORY_LO:
            return CharacterKind::Letter;
        case UTF8PROC_CATEGORY_ND:
            return CharacterKind::Digit;
        default:
            return CharacterKind::Other;
    }
}
