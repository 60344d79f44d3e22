#pragma once

#include <string_view>

namespace Validator {

// Checks only the syntax of a mail address. It may come with a name: Ann <ann@example.org>
bool IsEmailValid(std::string_view email);

}  // namespace Validator
