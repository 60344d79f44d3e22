#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Balloon.h"

// The first hit on each of its weights unties a balloon from it. With none left it flies off, in the next frame.
class BalloonsSystem : public MechanicSystem {
  public:
    explicit BalloonsSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !notReadyToFlyBalloons.empty(); }

    std::vector<Ptr<BalloonMainTile>> notReadyToFlyBalloons;
};
