#pragma once

#include <vector>

#include "board/model/building/BoardProblems.h"

class BoardConfig;
class GameBoard;

// Finds mistakes in a level that can be built but not played as intended: pieces that are gone before the first move,
// colours that never come, goals that cannot be reached. The board must not have changed since it was built.
std::vector<BoardProblem> CheckLevel(const BoardConfig& boardConfig, const GameBoard& board);
