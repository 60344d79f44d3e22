#pragma once

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/kinds/ColoredBead.h"

// The beads that a mechanic may take for itself: nobody holds their square, nothing that lay on them is just leaving
// it, and neither a rainbow nor a power-up is about to take them. The level has one,
// GameplayController::Shared<FreeBeads>().
class FreeBeads {
  public:
    explicit FreeBeads(GameplayController& gameplayController);

    bool Contain(const CellStack& cellStack) const;

  private:
    const RainbowActivationData& rainbowActivationData;
    const PowerUpActivationData& powerUpActivationData;
    const DestructionData& destructionData;
};
