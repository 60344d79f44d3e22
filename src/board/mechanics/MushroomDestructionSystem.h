#pragma once

#include "board/mechanics/BuriedCells.h"

class MushroomDestructionSystem : public BuriedCellDiscoverySystem<MushroomtMainCellBase> {
  public:
    explicit MushroomDestructionSystem(GameplayController& gameplayController)
        : BuriedCellDiscoverySystem(gameplayController) {}
};
