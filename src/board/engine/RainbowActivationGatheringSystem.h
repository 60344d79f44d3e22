#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct DirectRainbowActivationRequestData;
class TileStack;

// Sets off rainbows at the request of other systems, in the next frame.
class RainbowActivationGatheringSystem : public GameplaySystem {
  public:
    explicit RainbowActivationGatheringSystem(GameplayController& gameplayController);

    void Enqueue(TileStack& tileStack);
    void Update(float dt) override;

  private:
    DirectRainbowActivationRequestData& directRainbowActivationRequestData;
    std::vector<TileStack*> gatheredTileStacks;
};
