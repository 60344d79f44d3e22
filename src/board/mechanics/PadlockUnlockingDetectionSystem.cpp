/*
 * Remembers which padlocks are still locked, looks at each one whose hit has finished, and reports
 * it to PadlockRemovingSystem when it has opened.
 */
#include "board/mechanics/PadlockUnlockingDetectionSystem.h"

PadlockUnlockingDetectionSystem::PadlockUnlockingDetectionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController), padlockRemovingSystem(gameplayController.GetSystem<PadlockRemovingSystem>()) {
    for (Ptr<Padlock> padlock : QueryUtilities::ExtractTiles<Padlock>(gameBoard.leftToRightTopDownCellStackArray))
        if (padlock->IsLocked()) lockedPadlocks.insert(padlock);
    SleepUnlessWritten(appliedHitsData);
}

// Padlocks that opened after the level was lost are counted when the player continues it.
void PadlockUnlockingDetectionSystem::Reset() {
    // Goes through a copy of the set, since CountIfOpen erases from the original.
    for (Ptr<Padlock> padlock : OrderedSet(lockedPadlocks)) CountIfOpen(*padlock);
    MechanicSystem::Reset();
}

void PadlockUnlockingDetectionSystem::Update(float dt) {
    for (Ptr<Tile> tile : appliedHitsData.tilesFinishedBeingHit)
        if (const Ptr<Padlock> padlock = As<Padlock>(tile)) CountIfOpen(*padlock);
}

void PadlockUnlockingDetectionSystem::CountIfOpen(Padlock& padlock) {
    // The erase also serves as a test for the first report: an open padlock that is hit again is
    // no longer in the set and is not counted twice.
    if (!padlock.IsLocked() && lockedPadlocks.erase(Ptr(padlock)) > 0) padlockRemovingSystem->AddUnlockedPadlock();
}
