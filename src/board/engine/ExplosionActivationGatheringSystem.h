#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct InternalExplosionActivationData;
class TileStack;

// Sets off explosives at the request of other systems: in the next frame, or as soon as the explosive is unlocked.
class ExplosionActivationGatheringSystem : public GameplaySystem {
  public:
    explicit ExplosionActivationGatheringSystem(GameplayController& gameplayController);

    void Enqueue(TileStack& tileStack);
    void Update(float dt) override;

  private:
    InternalExplosionActivationData& internalExplosionActivationData;
    std::vector<TileStack*> gatheredTileStacks;
};
