#pragma once

#include <string>
#include <vector>

#include "kit/Ptr.h"

class BoardConfig;
class GameBoard;

// Lists what is wrong with the rules of a level so that it cannot be played, such as unknown kinds or missing values.
// Bad squares are not listed, as the board is built without them.
std::vector<std::string> FindBadRules(const BoardConfig& boardConfig);

// Builds the level's board, ready for the rules of the game. If the rules of the level are invalid, logs the reason and
// returns null, so call this before the player spends anything.
Ptr<GameBoard> CreatePlayableBoard(const BoardConfig& boardConfig);
