#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Text is UTF-8 throughout. Where a rule counts characters it counts UTF-16 units: a letter is one, an emoji two.

// Foreign text as valid UTF-8: every malformed sequence becomes one replacement character.
std::string RepairUtf8(std::string_view text);

std::size_t TextLength(std::string_view text);
// For looking at single characters or cutting text between them. Half an emoji comes back as a replacement character.
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view text);

// Without the white space at both ends.
std::string_view Trimmed(std::string_view text);
std::string Lowered(std::string_view text);
std::string Uppered(std::string_view text);
std::string Replaced(std::string_view text, std::string_view what, std::string_view with);
// The pieces between the separators, empty ones included.
std::vector<std::string> Split(std::string_view text, std::string_view separator);

enum class CharacterKind { Other, LowerLetter, Letter, Digit };
CharacterKind KindOf(char16_t character);
