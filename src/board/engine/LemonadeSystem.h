#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "kit/Ptr.h"

class CellStack;
struct DestructionData;

// Lemonades that come to rest on a sink leave the board.
class LemonadeSystem : public GameplaySystem {
  public:
    explicit LemonadeSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    DestructionData& destructionData;
    std::vector<Ptr<CellStack>> sinkCellStacks;
};
