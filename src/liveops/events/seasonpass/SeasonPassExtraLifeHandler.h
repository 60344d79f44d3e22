#pragma once

#include "kit/Living.h"

namespace SeasonPass {

// Gives players with the golden ticket room for more lives.
class SeasonPassExtraLifeHandler : public Living {
  public:
    explicit SeasonPassExtraLifeHandler(int targetLifeCapacity) : targetLifeCapacity(targetLifeCapacity) {}

    void ApplyExtraLifeCapacity() const;  // also fills the lives
    void ResetLifeCapacityBackToNormal() const;

  private:
    const int targetLifeCapacity;
};

}  // namespace SeasonPass
