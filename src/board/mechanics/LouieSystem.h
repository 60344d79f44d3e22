#pragma once

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Animals.h"

// Removes each Louie that is worn out.
class LouieSystem : public MechanicSystem {
  public:
    explicit LouieSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<Louie>(); }
};
