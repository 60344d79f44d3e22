#include "foundation/base/DictionaryExtensions.h"

#include "kit/Text.h"

bool DictionaryExtensions::IsMatching(std::string_view key, std::string_view wildcardPattern) {
    const std::u16string text = ToUtf16(key);
    const std::u16string pattern = ToUtf16(wildcardPattern);
    std::size_t textIndex = 0, patternIndex = 0;
    // Where to resume when a later character does not match: the last "*" then takes one more character.
    std::size_t star = pattern.npos, starEnd = 0;
    while (textIndex < text.size()) {
        if (patternIndex < pattern.size() && pattern[patternIndex] == u'*') {
            star = patternIndex++;
            starEnd = textIndex;
        } else if (patternIndex < pattern.size() &&
                   (pattern[patternIndex] == u'?' || pattern[patternIndex] == text[textIndex])) {
            ++patternIndex;
            ++textIndex;
        } else if (star != pattern.npos) {
            patternIndex = star + 1;
            textIndex = ++starEnd;
        } else {
            return false;
        }
    }
    return pattern.find_first_not_of(u'*', patternIndex) == pattern.npos;
}
