#pragma once

#include <string>
#include <string_view>

namespace StringExtension {

std::string FirstCharToUpper(std::string_view text);
// "playerStatsURL" as "Player Stats URL".
std::string ToSplitCamelCase(std::string_view text);

}  // namespace StringExtension
