#pragma once

#include <charconv>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Reads numbers from text and writes them for people, whatever the locale. To write plain numbers, use fmt::format.

// The whole text as a number. White space around it and a leading plus are accepted, a number outside T's range is not.
template <class T>
    requires(std::integral<T> || std::floating_point<T>)
std::optional<T> ToNumber(std::string_view text) {
    const std::size_t start = text.find_first_not_of(" \t\r\n");
    if (start == text.npos) return {};
    text = text.substr(start, text.find_last_not_of(" \t\r\n") + 1 - start);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T number = {};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return number;
}

// Whole, with a comma between groups of three digits: 12,500.
std::string GroupedText(std::int64_t number);
// Rounded to a whole number first, halves away from zero.
std::string GroupedText(double number);
