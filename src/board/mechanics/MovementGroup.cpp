#include "board/mechanics/MovementGroup.h"

#include <algorithm>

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
    std::vector<Ptr<TileStack>> movers = group.tileStacks;  // each stands on its own of the squares
    movers.push_back(group.topTileStack);
    const auto isOneOfThem = [&movers](Ptr<CellStack> square) {
        return !square->HasTileStack() || std::ranges::find(movers, square->CurrentTileStack()) != movers.end();
    };
    if (!std::ranges::all_of(group.squares, isOneOfThem)) {
        for (Ptr<TileStack> mover : movers) ActionUtilites::Unlock(*mover);
        return;
    }
    for (Ptr<CellStack> square : group.squares)
        if (square->HasTileStack()) square->DetachTileStack();
    for (std::size_t i = 0; i < movers.size(); ++i)
        if (!movers[i]->IsDestroyed()) Move(*movers[i], *group.squares[(i + 1) % movers.size()]);
}
