#pragma once

#include <string>
#include <string_view>
#include <vector>

std::u32string ToLetters(std::string_view utf8);
std::string ToUtf8(std::u32string_view letters);

// Whether a text has Arabic letters that are not joined yet. Already joined ones are in their final order.
bool NeedsJoining(std::u32string_view text);

// One line with its Persian letters joined, in the order in which it is drawn from left to right; a line without Arabic
// letters as it stands. `origins` gets the place in `line` that each letter came from.
std::u32string ToVisualOrder(std::u32string_view line, std::vector<int>* origins = nullptr);
std::string ToVisualOrder(std::string_view line);
