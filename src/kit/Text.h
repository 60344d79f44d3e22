#pragma once

#include <string>
#include <string_view>

// Foreign text as valid UTF-8: every malformed sequence becomes one replacement character.
std::string RepairUtf8(std::string_view text);
