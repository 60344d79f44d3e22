/*
 * Declares the port that shows buoyant pieces moving and reports each finished movement on its
 * own.
 */
#pragma once

#include "board/mechanics/BuoyantMovementSystem.h"
#include "foundation/platform/Base.h"

class BuoyantMovementPortImp : public Base, public BuoyantMovementPort {
  public:
    void Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
              Delegate<const SwimmingData<Buoyant>&> onCompleted) override;
};
