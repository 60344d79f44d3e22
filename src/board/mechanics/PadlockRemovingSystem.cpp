/*
 * Waits until no padlock of the level is locked any more and then removes them all by means of
 * hits. The constructor counts the locked ones and registers the handler that turns queued
 * padlocks into hits; AddUnlockedPadlock counts down. From then on, Update queues the uncovered
 * padlocks and keeps the covered ones for a later frame.
 */
#include "board/mechanics/PadlockRemovingSystem.h"

#include "board/mechanics/PadlockDirectHitHandler.h"
#include "board/model/CoreGameplayLogTag.h"

namespace {

bool IsCovered(const Padlock& padlock) {
    const auto& layers = padlock.Parent()->Stack();
    // Compares addresses, so it is this very padlock that has to be on top. A padlock that is not
    // in the stack counts as uncovered.
    return layers.contains(padlock) && &layers.top() != &padlock;
}

}  // namespace

PadlockRemovingSystem::PadlockRemovingSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      padlockHitData(GetFrameData<PadlockHitData>()),
      allPadlocks(QueryUtilities::ExtractTiles<Padlock>(gameBoard.leftToRightTopDownCellStackArray)) {
    // Adds 1 for each locked padlock: with three padlocks, one of them already unlocked, the count
    // starts at 2.
    for (Ptr<Padlock> padlock : allPadlocks) lockedPadlocksCount += padlock->IsLocked();
    gameplayController.Shared<MechanicHitHandlers>().Add<PadlockDirectHitHandler>();
}

void PadlockRemovingSystem::AddUnlockedPadlock() {
    // Has to be called once for each padlock that was locked at the start. A second call for the
    // same one would bring the count to zero too early, and a count below zero is logged.
    if (--lockedPadlocksCount < 0)
        DebugPro::LogError<CoreGameplayLogTag>("Negative lockedPadlocksCount in PadlockRemovingSystem");
}

void PadlockRemovingSystem::Update(float dt) {
    if (!AllPadlocksAreUnlocked()) return;
    RemovePadlocks();
    DeactivateIfDone();
}

void PadlockRemovingSystem::RemovePadlocks() {
    // Returning true takes the padlock off this list, not off the board. It is queued just once,
    // while a covered one stays listed and is looked at again in the next Update.
    std::erase_if(allPadlocks, [this](Ptr<Padlock> padlock) {
        if (IsCovered(*padlock)) return false;  // whatever lies on it would take the hit
        // Set before the padlock is queued, so that it is in force when the hit is generated.
        padlock->EnableTotalDestruction();
        padlockHitData.padlocks.push_back(padlock);
        return true;
    });
}
