#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

std::u32string ToLetters(std::string_view utf8);
std::string ToUtf8(std::u32string_view letters);

// Replaces the yeh and the digits of Arabic keyboards by the Persian ones.
std::string WithPersianLetters(std::string utf8);

// Whether a text has Arabic letters that are not joined yet. Joined letters are also in their final order.
bool NeedsJoining(std::u32string_view text);

enum class LineStart { Right, Left };

// The side at which a text begins, by its first letter. Emoji, digits and signs do not count, nor do names within a
// sentence. None if there is no letter.
std::optional<LineStart> StartOf(std::u32string_view text);

// Joins the Persian letters of one line and puts them in the order in which they are drawn from left to right. A line
// without Arabic letters stays as it is. `origins` gets the place in `line` that each letter came from. `start` is
// Right, unless the line belongs to a text that is Latin except for some words.
std::u32string ToVisualOrder(std::u32string_view line, std::vector<int>* origins = nullptr,
                             LineStart start = LineStart::Right);
