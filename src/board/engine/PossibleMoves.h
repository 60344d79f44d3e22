#pragma once

#include <span>
#include <vector>

#include "board/model/CellStack.h"
#include "board/model/Direction.h"

class GameplayController;
class MatchingBoard;
class SwapExecutionSystem;

// Something that the player could do now and that would not be taken back.
struct PossibleMove {
    Ptr<CellStack> origin;
    Direction direction;  // None for a tap on a special piece
    int matchedCount;     // tiles that would match, the moved ones included
    int firstMatched;
};

// All moves of the player, for those who play by themselves. The level has one,
// GameplayController::Shared<PossibleMoves>().
class PossibleMoves {
  public:
    explicit PossibleMoves(GameplayController& gameplayController);

    // Taps first, then swaps, each from the top row down. Valid until the next call.
    const std::vector<PossibleMove>& Find();
    // The squares whose tiles would match, as they stand after the swap.
    std::span<const Ptr<CellStack>> MatchedBy(const PossibleMove& move) const {
        return std::span(matched).subspan(move.firstMatched, move.matchedCount);
    }

  private:
    void TrySwap(CellStack& origin, Direction direction);

    MatchingBoard& matchingBoard;
    SwapExecutionSystem& swapExecutionSystem;
    std::vector<PossibleMove> moves;
    std::vector<Ptr<CellStack>> matched;
};
