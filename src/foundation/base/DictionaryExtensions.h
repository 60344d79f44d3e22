#pragma once

#include <map>
#include <string_view>

// Finds or removes the entries of a map whose text keys match a pattern: "*" stands for any run of characters, "?" for
// exactly one.
namespace DictionaryExtensions {

bool IsMatching(std::string_view key, std::string_view wildcardPattern);

template <class Map>
void RemoveElementsByMatchingKeys(Map& dictionary, std::string_view keysMatchingWildcardPattern) {
    using std::erase_if;
    erase_if(dictionary, [&](const auto& entry) { return IsMatching(entry.first, keysMatchingWildcardPattern); });
}

template <class Map>
Map FindElementsByMatchingKeys(const Map& dictionary, std::string_view keysMatchingWildcardPattern) {
    Map found;
    for (const auto& [key, value] : dictionary)
        if (IsMatching(key, keysMatchingWildcardPattern)) found.try_emplace(key, value);
    return found;
}

}  // namespace DictionaryExtensions
