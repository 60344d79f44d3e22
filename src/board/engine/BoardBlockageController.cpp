/*
 * Keeps one byte for each square and kind of blockage, with one bit for each direction. An edge is
 * stored in the squares on both of its sides, so a query needs to look at only one of them. The
 * constructor reads walls and ropes from the attachments. Walls stay as they were then, while
 * UpdateRopeBlockageFor brings the ropes up to date.
 */
#include "board/engine/BoardBlockageController.h"

#include <fmt/format.h>

#include "board/engine/GameplayController.h"
#include "board/model/CoreGameplayLogTag.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "kit/EnumNames.h"

BoardBlockageController::BoardBlockageController(GameplayController& gameplayController)
    : BoardBlockageController(gameplayController.GetGameBoard()) {}

// All edges start open. The board is held by reference and must outlive this object.
BoardBlockageController::BoardBlockageController(const GameBoard& gameBoard)
    : cellStackBoard(gameBoard.GetCellStackBoard()), wallBlockages(gameBoard.size), ropeBlockages(gameBoard.size) {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        for (const CellAttachment& attachment : cellStack.Attachments()) {
            if (Ptr<const Wall> wall = As<Wall>(attachment))
                Close(wallBlockages, cellStack.Position(), wall->placement);
            else if (Ptr<const Rope> rope = As<Rope>(attachment))
                Close(ropeBlockages, cellStack.Position(), rope->placement);
        }
}

bool BoardBlockageController::IsBlocked(Ptr<CellStack> cellStack, Direction direction) const {
    // A null square counts as not blocked.
    return cellStack && IsEdgeClosed(cellStack->Position(), direction);
}

bool BoardBlockageController::HasRopeAround(const CellStack& cellStack) const {
    return ropeBlockages[cellStackBoard.PositionToLinearIndex(cellStack.Position())] != 0;
}

// A square only has ropes on its lower and left edges. Those on the other two belong to the neighbours.
void BoardBlockageController::UpdateRopeBlockageFor(const CellStack& owner) {
    const IntVector2 position = owner.Position();
    // Opens both sides of the two edges that this square owns, then closes again those whose ropes
    // remain. A rope must therefore be off the square's attachments before the call, or its edge
    // stays closed.
    for (Direction direction : {Direction::Down, Direction::Left}) {
        SetClosed(ropeBlockages, position, direction, false);
        SetClosed(ropeBlockages, position + OffsetOf(direction), GetOppositeDirectionOf(direction), false);
    }
    for (const CellAttachment& attachment : owner.Attachments())
        if (Ptr<const Rope> rope = As<Rope>(attachment)) Close(ropeBlockages, position, rope->placement);
}

bool BoardBlockageController::CanNotSideFallFromTopLeft(const CellStack& cellStack) const {
    return CanNotSideFall(cellStack, Direction::Left);
}

bool BoardBlockageController::CanNotSideFallFromTopRight(const CellStack& cellStack) const {
    return CanNotSideFall(cellStack, Direction::Right);
}

// One way leads through the square above: it crosses that square's side and then the top of this one. The other leads
// through the square beside: it crosses that square's top and then the side of this one.
bool BoardBlockageController::CanNotSideFall(const CellStack& cellStack, Direction side) const {
    const IntVector2 position = cellStack.Position();
    const bool isAboveClosed =
        IsEdgeClosed(position + OffsetOf(Direction::Up), side) || IsEdgeClosed(position, Direction::Up);
    const bool isBesideClosed = IsEdgeClosed(position + OffsetOf(side), Direction::Up) || IsEdgeClosed(position, side);
    // One open way is enough. If only this square's top is closed, a tile can still come through
    // the square beside. If its side is closed as well, both ways are shut.
    return isAboveClosed && isBesideClosed;
}

bool BoardBlockageController::IsEdgeClosed(IntVector2 position, Direction direction) const {
    // Positions outside the board have no closed edges, so in the top row the way above depends on
    // this square's own top alone.
    if (!cellStackBoard.IsInRange(position)) return false;
    const int index = cellStackBoard.PositionToLinearIndex(position);
    // A wall or a rope is enough to close the edge. A direction with the value 2 is tested with
    // the mask 4.
    return (wallBlockages[index] | ropeBlockages[index]) & (1 << static_cast<int>(direction));
}

void BoardBlockageController::SetClosed(ClosedSides& sides, IntVector2 position, Direction direction, bool isClosed) {
    // An edge on the board's border has no square beyond it, so just the inner side is stored.
    if (!cellStackBoard.IsInRange(position)) return;
    std::uint8_t& own = sides[cellStackBoard.PositionToLinearIndex(position)];
    const int bit = 1 << static_cast<int>(direction);
    own = static_cast<std::uint8_t>(isClosed ? own | bit : own & ~bit);
}

void BoardBlockageController::Close(ClosedSides& sides, IntVector2 position, GridPlacement placement) {
    if (placement != GridPlacement::Left && placement != GridPlacement::Down) {
        DebugPro::LogError<CoreGameplayLogTag>(fmt::format("Placement {} is not supported yet", NameOf(placement)));
        return;
    }
    // The cast needs Left and Down to have the same values in both enums. A wall placed Left
    // closes this square's left side and the right side of its left neighbour.
    const auto direction = static_cast<Direction>(placement);
    SetClosed(sides, position, direction, true);
    SetClosed(sides, position + OffsetOf(direction), GetOppositeDirectionOf(direction), true);
}
