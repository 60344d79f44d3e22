#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "board/engine/FallSquare.h"
#include "board/engine/SquareSet.h"
#include "board/model/GameBoard.h"

class BoardBlockageController;

// Knows which way tiles can fall.
class FallBoard {
  public:
    FallBoard(const GameBoard& gameBoard, const BoardBlockageController& blockageController);

    std::vector<FallSquare>& Squares() { return squares; }  // the bottom row first, each from left to right
    FallSquare& At(IntVector2 position) { return squares[IndexOf(position)]; }

    // To be called when the walls and ropes around the square have changed.
    void UpdateBlockageFor(FallSquare& square);

    // The square to which a tile falls from this one, past squares that cannot hold it. Null if the tile stays where it
    // is.
    FallSquare* DownwardDestinationOf(const FallSquare& origin) const;

    // Calls visit(FallSquare&) for every square that tiles could move to.
    template <class Visit>
    void ForEachVacancy(Visit visit);
    // These add every square whose tiles could fall into this one now, and possibly some others.
    void AddOriginsAbove(const FallSquare& destination, SquareSet& origins) const;
    void AddOriginsBeside(const FallSquare& destination, SquareSet& origins) const;

    // Whether tiles will come into the square from above. The answer is remembered until the next ForgetFlow.
    bool HasDownwardFlow(FallSquare& square);
    void ForgetFlow() { ++flowAge; }

    SquareSet inFlight;  // squares whose tile stacks are still on their way there

  private:
    void AddUnlessInFlight(const FallSquare* origin, SquareSet& origins) const;
    std::size_t IndexOf(IntVector2 position) const;
    void UpdateEmptySquares(const FallSquare& square);
    FallSquare* Find(Ptr<CellStack> cellStack);
    bool CalculateFlowInto(const FallSquare& square);

    const CellStackBoard& cellStackBoard;
    const BoardBlockageController& blockageController;
    const BoardActivity& activity;
    std::vector<FallSquare> squares;
    SquareSet emptySquares;  // those without a tile stack
    std::uint32_t seenChanges;
    std::uint32_t flowAge = 1;
};

template <class Visit>
void FallBoard::ForEachVacancy(Visit visit) {
    const auto update = [this](const CellStack& changed) { UpdateEmptySquares(At(changed.Position())); };
    if (!activity.VisitChanges(seenChanges, update))
        for (const FallSquare& square : squares) UpdateEmptySquares(square);
    for (std::size_t i = emptySquares.FirstFrom(0); i != SquareSet::None; i = emptySquares.FirstFrom(i + 1))
        if (squares[i].IsValidForMoving()) visit(squares[i]);
}
