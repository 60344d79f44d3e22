#pragma once

#include <span>
#include <vector>

#include "board/engine/MatchingBoard.h"

class SwapExecutionSystem;

// A move that the player could make now and that would not be taken back.
struct PossibleMove {
    Ptr<CellStack> origin;
    Direction direction;  // None for a tap on the special piece there
};

// Lists the player's possible moves, for code that plays by itself. Each level has one, once its systems are created:
// GameplayController::Shared<PossibleMoves>().
class PossibleMoves {
  public:
    explicit PossibleMoves(GameplayController& gameplayController);

    // Each pair of squares once, from the top row down. Valid until the next call.
    std::span<const PossibleMove> Find();
    // The squares of all tiles that the move would match, as they lie after the move. A moved tile is included if it
    // matches. Valid until the next call.
    std::span<const Ptr<CellStack>> MatchedBy(const PossibleMove& move);

  private:
    bool DoSpecialPiecesGoOff(int place1, int place2) const;
    void TrySwap(int place, int neighbour, Direction direction);
    void AppendMatched(int origin, int destination);

    MatchingBoard& matchingBoard;
    SwapExecutionSystem& swapExecutionSystem;
    std::vector<MatchingBoard::Colors> matchingToRight;  // by place, see FindMatchingSwaps
    std::vector<MatchingBoard::Colors> matchingDown;
    std::vector<PossibleMove> moves;
    std::vector<Ptr<CellStack>> matched;
};
