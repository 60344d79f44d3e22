#pragma once

#include <vector>

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Balloon.h"

// Weights hold a balloon down. The first hit on a weight unties the balloon from it. When no weight is left, the
// balloon flies off in the next frame.
class BalloonsSystem : public MechanicSystem {
  public:
    explicit BalloonsSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !notReadyToFlyBalloons.empty(); }

    std::vector<Ptr<BalloonMainTile>> notReadyToFlyBalloons;
};
