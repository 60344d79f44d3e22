#pragma once

class BoardProblems;
class GameBoard;

// Repairs what the rules of the game would stumble over in every frame: a square without a floor becomes a hole, a
// square whose whole floor can be cleared away gets ground below it, and a tile stack without tiles is removed.
void RepairBoard(const GameBoard& board, BoardProblems& problems);
