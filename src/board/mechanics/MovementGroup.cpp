/*
 * Finds the squares above and below a climber, with portals taken into account, and carries out
 * the exchange between a chain of climbers and the tile stack above it. Apply works in three
 * steps: it checks that the group is still as it was recorded, empties all its squares, and then
 * puts each surviving stack on its new square. If the check fails, nothing moves and the stacks
 * still in place are merely unlocked.
 */
#include "board/mechanics/MovementGroup.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/kinds/Portals.h"

namespace {

// The target has to be empty by now; Apply sees to that. The position is set along with the
// square, and the lock is released last, when the stack has arrived.
void Move(TileStack& tileStack, CellStack& target) {
    target.SetCurrnetTileStack(tileStack);
    tileStack.SetPosition(target.Position());
    ActionUtilites::Unlock(tileStack);
}

}  // namespace

Ptr<CellStack> Climbing::TopOf(const CellStack& cellStack, const GameBoard& gameBoard) {
    // A portal exit takes precedence over the square above it on the board, so the way up
    // continues at the entrance.
    if (const Ptr<PortalExit> exit = cellStack.GetAttachment<PortalExit>()) return exit->entranceCellStack;
    return gameBoard.DirectionalCellStackOf(cellStack.Position(), Direction::Up);
}

Ptr<CellStack> Climbing::BottomOf(const CellStack& cellStack, const GameBoard& gameBoard) {
    // The reverse of TopOf: from a portal entrance, the way down continues at the exit.
    if (const Ptr<PortalEntrance> entrance = cellStack.GetAttachment<PortalEntrance>()) return entrance->exitCellStack;
    return gameBoard.DirectionalCellStackOf(cellStack.Position(), Direction::Down);
}

bool Climbing::CanMoveTo(Ptr<CellStack> cellStack) {
    // The order of the tests matters: the square has to exist and hold a tile before its top tile
    // can be asked about gravity.
    return cellStack && cellStack->Top().CanContainTile() && QueryUtilities::HasAnyTile(*cellStack) &&
           QueryUtilities::TopTile(*cellStack).componentCache.tilePhysicalProperties->isAffectedByGravity;
}

void Climbing::Apply(const MovementGroup& group) {
    // With the top stack appended, there is one mover for each square, so squares has to hold
    // exactly one entry more than tileStacks.
    std::vector<Ptr<TileStack>> movers = group.tileStacks;  // movers[i] stands on squares[i]
    movers.push_back(group.topTileStack);
    const auto isInPlace = [&](std::size_t i) { return group.squares[i]->CurrentTileStack() == movers[i]; };
    bool canAllMove = true;
    // A mover passes if it still stands on its square, or if it was destroyed and its square is
    // empty. A destroyed mover whose square has been taken by another stack makes the whole group
    // fail.
    for (std::size_t i = 0; i < movers.size(); ++i)
        canAllMove &= isInPlace(i) || (movers[i]->IsDestroyed() && !group.squares[i]->HasTileStack());
    if (!canAllMove) {
        // A mover that has left its square is not touched, as it no longer belongs to this
        // exchange.
        for (std::size_t i = 0; i < movers.size(); ++i)
            if (isInPlace(i)) ActionUtilites::Unlock(*movers[i]);
        return;
    }
    // All squares are emptied before the first stack is placed, because the target of one mover is
    // the old square of another.
    for (Ptr<CellStack> square : group.squares)
        if (square->HasTileStack()) square->DetachTileStack();
    // The remainder sends the last mover back to the start. With two climbers there are three
    // movers: 0 goes to square 1, 1 to square 2, and the top stack, 2, to 3 % 3 = 0, the lowest
    // square. Destroyed movers are skipped but keep their index, so the others still land
    // correctly.
    for (std::size_t i = 0; i < movers.size(); ++i)
        if (!movers[i]->IsDestroyed()) Move(*movers[i], *group.squares[(i + 1) % movers.size()]);
}
