#include "board/engine/GeneralHitActivatingSystem.h"

#include "board/engine/Records.h"

GeneralHitActivatingSystem::GeneralHitActivatingSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController), generalHitData(GetFrameData<GeneralHitData>()) {
    SetBusy(false);
}

void GeneralHitActivatingSystem::ActivateHit(CellStack& target) {
    pendingCellStackHits.push_back(&target);
    SetBusy(true);
}

void GeneralHitActivatingSystem::Update(float dt) {
    generalHitData.cellStacksToHit.append(pendingCellStackHits);
    pendingCellStackHits.clear();
    SetBusy(false);
}
