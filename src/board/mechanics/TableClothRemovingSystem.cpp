/*
 * Takes filled cloths off the board. Update picks those that are ready, StartRemoval locks their
 * squares and starts the animation, and Remove releases the squares and destroys the cloth when
 * that ends. A cloth leaves the list before its removal starts, so it cannot be started twice.
 */
#include "board/mechanics/TableClothRemovingSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"

namespace {

// Besides being filled, the cloth has to be the top tile of its stack, and one square that is not
// fully free is enough to hold it back.
bool IsReadyToBeRemoved(TableClothMainTile& tableCloth) {
    bool isReady = tableCloth.IsFilled() && QueryUtilities::HasTileOnTop<TableClothMainTile>(tableCloth.Parent());
    if (isReady)
        ForEachSquareOf(tableCloth, [&](CellStack& cellStack) { isReady &= QueryUtilities::IsFullyFree(cellStack); });
    return isReady;
}

}  // namespace

TableClothRemovingSystem::TableClothRemovingSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<TableClothRemovingSystemPort>()),
      tableCloths(QueryUtilities::ExtractTiles<TableClothMainTile>(gameBoard.leftToRightTopDownCellStackArray)) {
    if (HasWork())
        gameplayController.Shared<MechanicDestructionHandlers>().Add<TableClothTargetGatheringDestructionHandler>();
}

void TableClothRemovingSystem::Update(float dt) {
    // Runs backwards, so an erase shifts only entries that were already looked at.
    for (std::size_t i = tableCloths.size(); i-- > 0;) {
        const Ptr<TableClothMainTile> tableCloth = tableCloths[i];
        if (!IsReadyToBeRemoved(*tableCloth)) continue;
        tableCloths.erase(tableCloths.begin() + i);
        StartRemoval(*tableCloth);
    }
    DeactivateIfDone();
}

void TableClothRemovingSystem::StartRemoval(TableClothMainTile& tableCloth) {
    ForEachSquareOf(tableCloth, ActionUtilites::FullyLock<TableClothRemovingSystemKeyType>);
    presentationHandler->Remove(tableCloth, Delegate<>(*this, [this, &tableCloth] { Remove(tableCloth); }));
}

void TableClothRemovingSystem::Remove(TableClothMainTile& tableCloth) {
    ForEachSquareOf(tableCloth, ActionUtilites::FullyUnlock);
    UnlockAndDestroy(tableCloth, destructionData);
}
