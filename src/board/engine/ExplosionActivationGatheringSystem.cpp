#include "board/engine/ExplosionActivationGatheringSystem.h"

#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"

ExplosionActivationGatheringSystem::ExplosionActivationGatheringSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      internalExplosionActivationData(GetFrameData<InternalExplosionActivationData>()) {
    SetBusy(false);
}

void ExplosionActivationGatheringSystem::Enqueue(TileStack& tileStack) {
    gatheredTileStacks.push_back(&tileStack);
    SetBusy(true);
}

void ExplosionActivationGatheringSystem::Update(float dt) {
    std::erase_if(gatheredTileStacks, [](const TileStack* tileStack) { return tileStack->IsDestroyed(); });
    for (std::size_t i = gatheredTileStacks.size(); i-- > 0;) {
        if (!QueryUtilities::IsFree(*gatheredTileStacks[i])) continue;
        internalExplosionActivationData.targets.push_back(gatheredTileStacks[i]);
        gatheredTileStacks.erase(gatheredTileStacks.begin() + i);
    }
    SetBusy(!gatheredTileStacks.empty());
}
