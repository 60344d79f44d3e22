#pragma once

#include <cstddef>
#include <string_view>

// Names that players give themselves and their teams.
namespace NameSelectionValidator {

constexpr std::size_t DEFAULT_MINIMUM_VALID_LENGTH = 3;

// Long enough without the blanks around it, and of letters, digits and spaces only.
bool IsSelectedNameValid(std::string_view name, std::size_t minimumValidLength = DEFAULT_MINIMUM_VALID_LENGTH);

}  // namespace NameSelectionValidator
