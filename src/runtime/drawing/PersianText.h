#pragma once

#include <string>
#include <string_view>
#include <vector>

std::u32string ToLetters(std::string_view utf8);
std::string ToUtf8(std::u32string_view letters);

// The yeh and the digits of Arabic keyboards as Persian writes them.
std::string WithPersianLetters(std::string utf8);

// Whether a text has Arabic letters that are not joined yet. Already joined ones are in their final order.
bool NeedsJoining(std::u32string_view text);

// One line with its Persian letters joined, in the order in which it is drawn from left to right; a line without Arabic
// letters as it stands. `origins` gets the place in `line` that each letter came from. Lines with such letters begin at
// the right, unless they belong to a text that is Latin but for some words.
enum class LineStart { Right, Left };
std::u32string ToVisualOrder(std::u32string_view line, std::vector<int>* origins = nullptr,
                             LineStart start = LineStart::Right);
std::string ToVisualOrder(std::string_view line);
