#pragma once

#include <fmt/format.h>
#include <string>
#include <vector>

#include "board/model/CoreGameplayLogTag.h"

struct BoardProblem {
    int cellIndex;  // -1 for the level as a whole
    std::string message;
};

// Collects the parts of a level that a board could not use. They are logged and skipped, and the rest is built.
class BoardProblems {
  public:
    template <class... Args>
    void Add(int cellIndex, fmt::format_string<Args...> text, Args&&... args) {
        all.push_back({cellIndex, fmt::format(text, std::forward<Args>(args)...)});
        DebugPro::LogError<CoreGameplayLogTag>(all.back().message);
    }
    const std::vector<BoardProblem>& All() const { return all; }

  private:
    std::vector<BoardProblem> all;
};
