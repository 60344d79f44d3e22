#include "foundation/base/DictionaryExtensions.h"

#include "kit/Text.h"

bool DictionaryExtensions::IsMatching(std::string_view key, std::string_view wildcardPattern) {
    const std::u16string text = ToUtf16(key);
    const std::u16string pattern = ToUtf16(wildcardPattern);
    std::size_t at = 0, next = 0;
    // Where to resume when a later character does not match: the last "*" then takes one more character.
    std::size_t star = pattern.npos, taken = 0;
    while (at < text.size()) {
        if (next < pattern.size() && pattern[next] == u'*') {
            star = next++;
            taken = at;
        } else if (next < pattern.size() && (pattern[next] == u'?' || pattern[next] == text[at])) {
            ++next;
            ++at;
        } else if (star != pattern.npos) {
            next = star + 1;
            at = ++taken;
        } else {
            return false;
        }
    }
    return pattern.find_first_not_of(u'*', next) == pattern.npos;
}
