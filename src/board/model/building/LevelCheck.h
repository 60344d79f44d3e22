#pragma once

#include <vector>

#include "board/model/building/BoardProblems.h"

class BoardConfig;
class GameBoard;

// What a designer would want to know of a level that can be built, but not be played as it is meant: pieces that are
// gone before the first move, colours that never come, goals that cannot be reached. The board must be as it was built.
std::vector<BoardProblem> CheckLevel(const BoardConfig& boardConfig, const GameBoard& board);
