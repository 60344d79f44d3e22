/*
 * Holds the rainbow stacks given to Enqueue until its next Update, which moves them all into the
 * requests that RainbowActivationSystem reads, and counts as busy for as long as some are waiting.
 */
#include "board/engine/RainbowActivationGatheringSystem.h"

#include "board/engine/Records.h"

RainbowActivationGatheringSystem::RainbowActivationGatheringSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      directRainbowActivationRequestData(GetFrameData<DirectRainbowActivationRequestData>()) {
    SetBusy(false);
}

void RainbowActivationGatheringSystem::Enqueue(TileStack& tileStack) {
    gatheredTileStacks.push_back(&tileStack);
    SetBusy(true);
}

void RainbowActivationGatheringSystem::Update(float dt) {
    directRainbowActivationRequestData.targets.append(gatheredTileStacks);
    gatheredTileStacks.clear();
    SetBusy(false);
}
