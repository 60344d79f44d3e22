#pragma once

#include <span>
#include <vector>

#include "board/model/GameBoard.h"

class GameplayController;
class MatchingBoard;
class SwapExecutionSystem;

// Something that the player could do now and that would not be taken back.
struct PossibleMove {
    Ptr<CellStack> origin;
    Direction direction;  // None to tap the special piece there
    int firstMatched;
    int matchedCount;
};

// Lists the player's moves for those who play by themselves. The level has one,
// GameplayController::Shared<PossibleMoves>(), once its systems are made.
class PossibleMoves {
  public:
    explicit PossibleMoves(GameplayController& gameplayController);

    // Each pair of squares once, from the top row down. Valid until the next call.
    std::span<const PossibleMove> Find();
    // Where the tiles stand that would match once the move is made, the moved ones included.
    std::span<const Ptr<CellStack>> MatchedBy(const PossibleMove& move) const {
        return std::span(matched).subspan(move.firstMatched, move.matchedCount);
    }

  private:
    void TrySwap(CellStack& origin, Direction direction);
    void AppendMatched(int origin, int destination);

    const GameBoard& gameBoard;
    MatchingBoard& matchingBoard;
    const SwapExecutionSystem& swapExecutionSystem;
    std::vector<PossibleMove> moves;
    std::vector<Ptr<CellStack>> matched;
};
