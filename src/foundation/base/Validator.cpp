#include "foundation/base/Validator.h"

#include <algorithm>

#include "kit/Text.h"

namespace {

bool IsAtom(std::string_view text) {
    constexpr std::string_view marks = "!#$%&'*+-/=?^_`{|}~";
    return !text.empty() && std::ranges::all_of(text, [&](char c) {
        return (c >= '0' && c <= '9') || (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') ||
               static_cast<unsigned char>(c) >= 0x80 || marks.find(c) != marks.npos;
    });
}

bool AreDottedAtoms(std::string_view text) { return std::ranges::all_of(Split(text, "."), IsAtom); }

// True for text enclosed in the two marks. Within the text, each of them needs a backslash before it.
bool IsEnclosed(std::string_view text, char open, char close) {
    if (text.size() < 2 || text.front() != open || text.back() != close) return false;
    text = text.substr(1, text.size() - 2);
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '\\' && ++i == text.size()) return false;
        const bool isMark = text[i] == open || text[i] == close;
        if (static_cast<unsigned char>(text[i]) < ' ' || (isMark && (i == 0 || text[i - 1] != '\\'))) return false;
    }
    return true;
}

bool IsAddress(std::string_view text) {
    const std::size_t at = text.rfind('@');
    if (at == text.npos) return false;
    const std::string_view local = text.substr(0, at), domain = text.substr(at + 1);
    return (AreDottedAtoms(local) || IsEnclosed(local, '"', '"')) &&
           (AreDottedAtoms(domain) || IsEnclosed(domain, '[', ']'));
}

bool IsDisplayName(std::string_view text) {
    return text.empty() || IsEnclosed(text, '"', '"') ||
           std::ranges::all_of(Split(text, " "), [](const auto& word) { return word.empty() || AreDottedAtoms(word); });
}

}  // namespace

bool Validator::IsEmailValid(std::string_view email) {
    email = Trimmed(email);
    const std::size_t open = email.rfind('<');
    if (open == email.npos || !email.ends_with('>')) return IsAddress(email);
    return IsDisplayName(Trimmed(email.substr(0, open))) && IsAddress(email.substr(open + 1, email.size() - open - 2));
}
