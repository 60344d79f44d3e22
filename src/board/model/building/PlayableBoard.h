#pragma once

#include <string>
#include <vector>

#include "kit/Ptr.h"

class BoardConfig;
class GameBoard;

// What is wrong with the rules of a level so that it cannot be played: kinds that do not exist, missing values. Bad
// squares are not among it; a board does without them.
std::vector<std::string> FindBadRules(const BoardConfig& boardConfig);

// The level's board, ready for the rules of the game. None when the level is refused for its rules, which is logged; so
// ask for it before anything is spent.
Ptr<GameBoard> CreatePlayableBoard(const BoardConfig& boardConfig);
