#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"

struct DirectRainbowActivationRequestData;
class TileStack;

// Sets off, in the next frame, the rainbows that something reached without a swap.
class RainbowActivationGatheringSystem : public GameplaySystem {
  public:
    explicit RainbowActivationGatheringSystem(GameplayController& gameplayController);

    void Enqueue(TileStack& tileStack);
    void Update(float dt) override;

  private:
    DirectRainbowActivationRequestData& directRainbowActivationRequestData;
    std::vector<TileStack*> gatheredTileStacks;
};
