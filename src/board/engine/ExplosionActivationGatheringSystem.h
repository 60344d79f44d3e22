#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct InternalExplosionActivationData;
class TileStack;

// Sets off the explosives that something reached without hurting them: in the next frame, or as soon as they are free.
class ExplosionActivationGatheringSystem : public GameplaySystem {
  public:
    explicit ExplosionActivationGatheringSystem(GameplayController& gameplayController);

    void Enqueue(TileStack& tileStack);
    void Update(float dt) override;

  private:
    InternalExplosionActivationData& internalExplosionActivationData;
    std::vector<TileStack*> gatheredTileStacks;
};
