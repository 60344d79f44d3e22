#include "board/engine/FallBoard.h"

#include <utility>

#include "board/engine/BoardBlockageController.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Portals.h"

FallBoard::FallBoard(const GameBoard& gameBoard, const BoardBlockageController& blockageController)
    : inFlight(gameBoard.size),
      cellStackBoard(gameBoard.GetCellStackBoard()),
      blockageController(blockageController),
      activity(gameBoard.Activity()),
      emptySquares(gameBoard.size),
      seenChanges(activity.changes) {
    squares.reserve(gameBoard.size);
    for (CellStack& cellStack : gameBoard.leftToRightButtomUpCellStackArray) squares.emplace_back(cellStack);
    for (FallSquare& square : squares) {
        const IntVector2 position = square.cellStack.Position();
        square.index = IndexOf(position);
        square.above = Find(cellStackBoard.TopOf(position));
        square.topLeft = Find(cellStackBoard[position + IntVector2{-1, -1}]);
        square.topRight = Find(cellStackBoard[position + IntVector2{1, -1}]);
        square.below = Find(cellStackBoard.BottomOf(position));
        square.bottomLeft = Find(cellStackBoard[position + IntVector2{-1, 1}]);
        square.bottomRight = Find(cellStackBoard[position + IntVector2{1, 1}]);
        const Ptr<PortalExit> portalExit = square.cellStack.GetAttachment<PortalExit>();
        square.logicalTop = portalExit ? Find(portalExit->entranceCellStack) : square.above;
        const Ptr<PortalEntrance> portalEntrance = square.cellStack.GetAttachment<PortalEntrance>();
        square.logicalBottom = portalEntrance ? Find(portalEntrance->exitCellStack) : square.below;
        if (square.logicalBottom) square.nextFeeder = std::exchange(square.logicalBottom->firstFeeder, &square);
    }
    for (FallSquare& square : squares) {
        UpdateBlockageFor(square);
        UpdateEmptySquares(square);
    }
}

void FallBoard::UpdateEmptySquares(const FallSquare& square) {
    if (square.HasTileStack())
        emptySquares.Remove(square.index);
    else
        emptySquares.Add(square.index);
}

void FallBoard::UpdateBlockageFor(FallSquare& square) {
    const bool closesLogicalBottom =
        square.logicalBottom && blockageController.IsBlocked(square.cellStack, Direction::Down);
    if (closesLogicalBottom != square.closesLogicalBottom) {
        square.closesLogicalBottom = closesLogicalBottom;
        square.logicalBottom->closedFeederCount += closesLogicalBottom ? 1 : -1;
    }
    square.isClosedForFallsToLeft = blockageController.CanNotSideFallFromTopRight(square.cellStack);
    square.isClosedForFallsToRight = blockageController.CanNotSideFallFromTopLeft(square.cellStack);
}

FallSquare* FallBoard::DownwardDestinationOf(const FallSquare& origin) const {
    for (const FallSquare* from = &origin; from; from = from->below) {
        FallSquare* candidate = from->logicalBottom;
        if (!candidate) return nullptr;
        if (candidate->IsValidForDownwardFalling()) return candidate;
        if (!candidate->CanTileFallThrough()) return nullptr;
    }
    return nullptr;
}

void FallBoard::AddOriginsAbove(const FallSquare& destination, SquareSet& origins) const {
    for (const FallSquare* feeder = destination.firstFeeder; feeder; feeder = feeder->nextFeeder) {
        AddUnlessInFlight(feeder, origins);
        for (const FallSquare* origin = feeder->above; origin; origin = origin->above) {
            const FallSquare* passed = origin->logicalBottom;
            if (!passed || inFlight.Has(passed->index) || !passed->CanTileFallThrough()) break;
            AddUnlessInFlight(origin, origins);
        }
    }
}

void FallBoard::AddOriginsBeside(const FallSquare& destination, SquareSet& origins) const {
    AddUnlessInFlight(destination.topLeft, origins);
    AddUnlessInFlight(destination.topRight, origins);
}

void FallBoard::AddUnlessInFlight(const FallSquare* origin, SquareSet& origins) const {
    if (origin && !inFlight.Has(origin->index)) origins.Add(origin->index);
}

bool FallBoard::HasDownwardFlow(FallSquare& square) {
    if (square.flowAge != flowAge) {
        square.flowAge = flowAge;
        square.hasFlow = false;  // the answer for empty portals that lead in a circle
        square.hasFlow = CalculateFlowInto(square);
    }
    return square.hasFlow;
}

bool FallBoard::CalculateFlowInto(const FallSquare& square) {
    if (square.closedFeederCount > 0) return false;
    if (square.hasTileSource) return true;
    if (square.isPortalExit && As<HedgeCell>(square.cellStack.Top())) return false;  // a hedge there counts as closed
    if (!square.logicalTop) return false;
    return square.logicalTop->CanTileFallThrough() ? HasDownwardFlow(*square.logicalTop)
                                                   : !square.logicalTop->DoesBlockFlow();
}

std::size_t FallBoard::IndexOf(IntVector2 position) const {
    return position.x + (cellStackBoard.Height() - 1 - position.y) * cellStackBoard.Width();
}

FallSquare* FallBoard::Find(Ptr<CellStack> cellStack) {
    return cellStack ? &squares[IndexOf(cellStack->Position())] : nullptr;
}
