#pragma once

#include <cstddef>
#include <string_view>

// Checks the names that players give themselves and their teams.
namespace NameSelectionValidator {

constexpr std::size_t DEFAULT_MINIMUM_VALID_LENGTH = 3;

// True if the name is long enough without the blanks around it, and has only letters, digits and spaces.
bool IsSelectedNameValid(std::string_view name, std::size_t minimumValidLength = DEFAULT_MINIMUM_VALID_LENGTH);

}  // namespace NameSelectionValidator
