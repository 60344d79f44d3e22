#include "board/mechanics/MovementGroup.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/components/PhysicalProperties.h"
#include "board/model/kinds/Portals.h"

namespace {

void Move(TileStack& tileStack, CellStack& target) {
    target.SetCurrnetTileStack(tileStack);
    tileStack.SetPosition(target.Position());
    ActionUtilites::Unlock(tileStack);
}

}  // namespace

Ptr<CellStack> Climbing::TopOf(const CellStack& cellStack, const GameBoard& gameBoard) {
    if (const Ptr<PortalExit> exit = cellStack.GetAttachment<PortalExit>()) return exit->entranceCellStack;
    return gameBoard.DirectionalCellStackOf(cellStack.Position(), Direction::Up);
}

Ptr<CellStack> Climbing::BottomOf(const CellStack& cellStack, const GameBoard& gameBoard) {
    if (const Ptr<PortalEntrance> entrance = cellStack.GetAttachment<PortalEntrance>()) return entrance->exitCellStack;
    return gameBoard.DirectionalCellStackOf(cellStack.Position(), Direction::Down);
}

bool Climbing::CanMoveTo(Ptr<CellStack> cellStack) {
    return cellStack && cellStack->Top().CanContainTile() && QueryUtilities::HasAnyTile(*cellStack) &&
           QueryUtilities::TopTile(*cellStack).componentCache.tilePhysicalProperties->isAffectedByGravity;
}

void Climbing::Apply(const MovementGroup& group) {
    CellStack& lowest = *group.Tail().Parent();
    for (std::size_t i = 0; i < group.tileStacks.size(); ++i) {
        const bool isHead = i + 1 == group.tileStacks.size();
        Move(*group.tileStacks[i], *(isHead ? group.topTileStack : group.tileStacks[i + 1])->Parent());
    }
    Move(*group.topTileStack, lowest);
}
