#pragma once

#include <string_view>

// An error that is logged and not expected fails the test, and so does an expected one that never comes. The text is
// part of the message; each call stands for one message, before or after it is logged.
void ExpectError(std::string_view text);
