#pragma once

#include "board/mechanics/BuriedCells.h"

// Gathers mushrooms as soon as nothing covers them any more.
class MushroomDestructionSystem : public BuriedCellDiscoverySystem<MushroomtMainCellBase> {
  public:
    explicit MushroomDestructionSystem(GameplayController& gameplayController)
        : BuriedCellDiscoverySystem(gameplayController) {}
};
