#include "board/mechanics/PadlockRemovingSystem.h"

#include "board/mechanics/PadlockDirectHitHandler.h"
#include "board/model/CoreGameplayLogTag.h"

PadlockRemovingSystem::PadlockRemovingSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      padlockHitData(GetFrameData<PadlockHitData>()),
      allPadlocks(QueryUtilities::ExtractTilesOnTop<Padlock>(gameBoard.leftToRightTopDownCellStackArray)) {
    for (Ptr<Padlock> padlock : allPadlocks) lockedPadlocksCount += padlock->IsLocked();
    gameplayController.Shared<MechanicHitHandlers>().Add<PadlockDirectHitHandler>();
}

void PadlockRemovingSystem::AddUnlockedPadlock() {
    if (--lockedPadlocksCount < 0)
        DebugPro::LogError<CoreGameplayLogTag>("Negative lockedPadlocksCount in PadlockRemovingSystem");
}

void PadlockRemovingSystem::Update(float dt) {
    if (!AllPadlocksAreUnlocked()) return;
    RemovePadlocks();
    LeaveWhenDone();
}

void PadlockRemovingSystem::RemovePadlocks() {
    for (Ptr<Padlock> padlock : allPadlocks) {
        padlock->EnableTotalDestruction();
        padlockHitData.padlocks.push_back(padlock);
    }
    allPadlocks.clear();
}
