#pragma once

#include "kit/Living.h"

namespace SeasonPass {

// Those with the golden ticket have room for more lives.
class SeasonPassExtraLifeHandler : public Living {
  public:
    explicit SeasonPassExtraLifeHandler(int targetLifeCapacity) : targetLifeCapacity(targetLifeCapacity) {}

    void ApplyExtraLifeCapacity() const;  // and fills them
    void ResetLifeCapacityBackToNormal() const;

  private:
    const int targetLifeCapacity;
};

}  // namespace SeasonPass
