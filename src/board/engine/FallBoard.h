#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "board/engine/FallSquare.h"
#include "board/engine/SquareSet.h"
#include "board/model/GameBoard.h"

class BoardBlockageController;

// The ways that tiles can fall.
class FallBoard {
  public:
    FallBoard(const GameBoard& gameBoard, const BoardBlockageController& blockageController);

    std::vector<FallSquare>& Squares() { return squares; }  // the bottom row first, each from left to right
    FallSquare& At(IntVector2 position) { return squares[IndexOf(position)]; }

    // To be called when the walls and ropes around the square have changed.
    void UpdateBlockageFor(FallSquare& square);

    // Where a tile that stands there falls to, passing squares that cannot hold it; none when it stays.
    FallSquare* DownwardDestinationOf(const FallSquare& origin) const;

    // Calls visit(const FallSquare&) for every square that tiles could move to.
    template <class Visit>
    void ForEachVacancy(Visit visit);
    // Calls visit(const FallSquare&) at least for each square whose tiles could fall into this one.
    template <class Visit>
    void ForEachOriginOf(const FallSquare& destination, Visit visit) const;

    // Whether tiles will come into the square from above. It is remembered until the next ForgetFlow.
    FlowStatue DownwardFlowInto(FallSquare& square);
    void ForgetFlow();

  private:
    std::size_t IndexOf(IntVector2 position) const;
    void LookForTilesIn(const FallSquare& square);
    FallSquare* Find(Ptr<CellStack> cellStack);
    FlowStatue CalculateFlowInto(const FallSquare& square);

    const CellStackBoard& cellStackBoard;
    const BoardBlockageController& blockageController;
    const BoardActivity& activity;
    std::vector<FallSquare> squares;
    SquareSet withoutTileStack;
    std::uint32_t seenChanges;
    bool isFlowKnown = false;  // of any square
};

template <class Visit>
void FallBoard::ForEachVacancy(Visit visit) {
    const auto look = [this](const CellStack& changed) { LookForTilesIn(At(changed.Position())); };
    if (!activity.VisitChanges(seenChanges, look))
        for (const FallSquare& square : squares) LookForTilesIn(square);
    for (std::size_t i = withoutTileStack.FirstFrom(0); i != SquareSet::None; i = withoutTileStack.FirstFrom(i + 1))
        if (squares[i].IsValidForMoving()) visit(std::as_const(squares[i]));
}

template <class Visit>
void FallBoard::ForEachOriginOf(const FallSquare& destination, Visit visit) const {
    for (FallSquare* feeder = destination.firstFeeder; feeder; feeder = feeder->nextFeeder) {
        visit(*feeder);
        for (FallSquare* origin = feeder->above; origin; origin = origin->above) {
            if (!origin->logicalBottom || !origin->logicalBottom->CanTileFallThrough()) break;
            visit(*origin);
        }
    }
    if (destination.topLeft) visit(*destination.topLeft);
    if (destination.topRight) visit(*destination.topRight);
}
