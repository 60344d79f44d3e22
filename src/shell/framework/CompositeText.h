#pragma once

#include <fmt/format.h>
#include <string>
#include <string_view>
#include <vector>

// Puts the arguments in the places of "{0}", "{1}" …; "{0:00}" wants at least two digits, "{{" is a brace. A text with
// a stray brace, or with a place that has no argument, is returned unchanged.
std::string Filled(std::string_view text, const std::vector<std::string>& arguments);

template <class... Args>
    requires(sizeof...(Args) > 0)
std::string Filled(std::string_view text, const Args&... args) {
    return Filled(text, std::vector<std::string>{fmt::format("{}", args)...});
}
