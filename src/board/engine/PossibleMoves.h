#pragma once

#include <span>
#include <vector>

#include "board/engine/MatchingBoard.h"

class SwapExecutionSystem;

// Something that the player could do now and that would not be taken back.
struct PossibleMove {
    Ptr<CellStack> origin;
    Direction direction;  // None to tap the special piece there
};

// Lists the player's moves for those who play by themselves. The level has one,
// GameplayController::Shared<PossibleMoves>(), once its systems are made.
class PossibleMoves {
  public:
    explicit PossibleMoves(GameplayController& gameplayController);

    // Each pair of squares once, from the top row down. Valid until the next call.
    std::span<const PossibleMove> Find();
    // Where the tiles will stand that the move makes match, both moved ones included. Valid until the next call.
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
