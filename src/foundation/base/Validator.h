#pragma once

#include <string_view>

namespace Validator {

// A mail address by its syntax, also one with a name: Ann <ann@example.org>
bool IsEmailValid(std::string_view email);

}  // namespace Validator
