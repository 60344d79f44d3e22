#pragma once

#include <string_view>

// A test fails when an error is logged that it did not expect, or when an expected error never comes. The text is part
// of the message. Each call stands for one message and may come before or after it is logged.
void ExpectError(std::string_view text);
