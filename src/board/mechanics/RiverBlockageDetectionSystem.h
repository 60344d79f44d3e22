#pragma once

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Animals.h"

// Says in each frame which river cells a Louie blocks.
class RiverBlockageDetectionSystem : public MechanicSystem {
  public:
    explicit RiverBlockageDetectionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<Louie>(); }

    RiverBlockingData& riverBlockingData;
};
