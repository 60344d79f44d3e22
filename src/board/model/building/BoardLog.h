#pragma once

#include <fmt/format.h>

#include "board/model/RegisterBoardTypes.h"

// Level data that a board cannot use is said here and skipped; the rest is built.
template <class... Args>
void LogBoardError(fmt::format_string<Args...> text, Args&&... args) {
    DebugPro::LogError<CoreGameplayLogTag>(fmt::format(text, std::forward<Args>(args)...));
}
