#pragma once

#include "board/mechanics/MechanicSystem.h"

// Counts down all gas cylinders with each move. When one has run out, GasCylinderStopCondition ends the level.
class GasCylinderCountdownSystem : public MechanicSystem {
  public:
    explicit GasCylinderCountdownSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override;
};
