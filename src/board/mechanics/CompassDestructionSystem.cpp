/*
 * Turns hits on tiles into the destruction of the compasses that point at them. From the hit cell
 * it looks against the current compass direction; a compass found there is destroyed at once if
 * its stack is free, or else kept in a pending set and tried again in later updates. The system is
 * busy while that set has entries.
 */
#include "board/mechanics/CompassDestructionSystem.h"

CompassDestructionSystem::CompassDestructionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController), compassBoardData(GetSessionData<CompassBoardData>()) {
    SleepUnlessWritten(appliedHitsData);
}

void CompassDestructionSystem::Update(float dt) {
    // Compasses that are already destroyed or due for it leave the set first, so that they are not
    // handed over twice.
    RemoveDestroyedCompasses();
    ProcessPendingToDestroyCompasses();
    ProcessReadyToDestroyCompasses();
    SetBusy(!pendingToDestroyCompasses.empty());
}

void CompassDestructionSystem::RemoveDestroyedCompasses() {
    erase_if(pendingToDestroyCompasses, [this](Ptr<CompassTile> compass) {
        return compass->IsDestroyed() || destructionData.tilesToDestroy.contains(compass);
    });
}

void CompassDestructionSystem::ProcessPendingToDestroyCompasses() {
    erase_if(pendingToDestroyCompasses, [this](Ptr<CompassTile> compass) { return TryDestroyCompass(*compass); });
}

void CompassDestructionSystem::ProcessReadyToDestroyCompasses() {
    for (Ptr<Tile> hitTile : appliedHitsData.tilesStartedBeingHit) {
        const Ptr<CellStack> cellStack = hitTile->Parent()->Parent();
        // A hit on a compass does not set off another compass behind it.
        if (As<CompassTile>(hitTile) || !cellStack) continue;
        const Ptr<CompassTile> compass = FindCompassPointingAt(*cellStack);
        if (compass && !TryDestroyCompass(*compass)) pendingToDestroyCompasses.insert(compass);
    }
}

// If the current direction is Right, the stack to the left of the hit cell is looked up, since a
// compass there points at the cell. Only its top tile counts.
Ptr<CompassTile> CompassDestructionSystem::FindCompassPointingAt(const CellStack& cellStack) const {
    const Ptr<TileStack> tileStack = gameBoard.DirectionalTileStackOf(
        cellStack.Position(), GetOppositeDirectionOf(compassBoardData.currentDirection));
    return tileStack && !tileStack->IsDepleted() ? As<CompassTile>(tileStack->Top()) : nullptr;
}

// Returns true once the compass is handed over, which also removes it from the pending set.
bool CompassDestructionSystem::TryDestroyCompass(CompassTile& compass) {
    if (!QueryUtilities::IsFullyFree(*compass.Parent())) return false;
    UnlockAndDestroy(compass, destructionData);
    return true;
}
