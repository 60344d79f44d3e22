#include "board/mechanics/PadlockUnlockingDetectionSystem.h"

PadlockUnlockingDetectionSystem::PadlockUnlockingDetectionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController), padlockRemovingSystem(gameplayController.GetSystem<PadlockRemovingSystem>()) {
    for (Ptr<Padlock> padlock : QueryUtilities::ExtractTilesOnTop<Padlock>(gameBoard.leftToRightTopDownCellStackArray))
        if (padlock->IsLocked()) lockedPadlocks.insert(padlock);
    SleepUnlessWritten(appliedHitsData);
}

void PadlockUnlockingDetectionSystem::Update(float dt) {
    for (Ptr<Tile> tile : appliedHitsData.tilesFinishedBeingHit)
        if (const Ptr<Padlock> padlock = As<Padlock>(tile);
            padlock && !padlock->IsLocked() && lockedPadlocks.erase(padlock) > 0)
            padlockRemovingSystem->AddUnlockedPadlock();
}
