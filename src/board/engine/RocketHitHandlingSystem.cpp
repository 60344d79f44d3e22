/*
 * Holds the targets of two kinds of rocket hits in separate lists, because each kind has its own
 * lock key. A handler call adds a target and marks the system busy; the next Update takes the mark
 * away and drains both lists into the frame record.
 */
#include "board/engine/RocketHitHandlingSystem.h"

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/engine/Records.h"

RocketHitHandlingSystem::RocketHitHandlingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController), rocketHitData(GetFrameData<RocketHitData>()) {
    SetBusy(false);
}

void RocketHitHandlingSystem::HandleRocketBoxHitTo(CellStack& target) {
    rocketBoxPendingHits.push_back(target);
    SetBusy(true);
}

void RocketHitHandlingSystem::HandleArfiactWithRocketHitTo(CellStack& target) {
    artifactWithRocketPendingHits.push_back(target);
    SetBusy(true);
}

void RocketHitHandlingSystem::Update(float dt) {
    SetBusy(false);
    Hit<RocketBoxActivationKeyType>(rocketBoxPendingHits);
    Hit<ArtifactWithRocketActivationSystemKey>(artifactWithRocketPendingHits);
}

template <class TKey>
void RocketHitHandlingSystem::Hit(std::vector<Ptr<CellStack>>& pendingHits) {
    // Emptying the list comes last, since both calls before it read it.
    ActionUtilites::UnlockTileStacksWith<TKey>(pendingHits);
    rocketHitData.cellStacks.append(pendingHits);
    pendingHits.clear();
}
