#pragma once

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/kinds/ColoredBead.h"

// Knows which beads a mechanic may take for itself. Such a bead is not locked, nothing that lay on it is just leaving,
// and neither a rainbow nor a power-up is about to strike it. Each level has one:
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
