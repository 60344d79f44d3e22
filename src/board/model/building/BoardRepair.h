#pragma once

class BoardProblems;
class GameBoard;

// A board as it is built may hold what the rules stumble over each frame: a square without a floor becomes a hole, one
// whose whole floor can be cleared away gets ground below it, a tile stack without tiles is taken away.
void RepairBoard(const GameBoard& board, BoardProblems& problems);
