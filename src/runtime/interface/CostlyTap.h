#pragma once

#include "runtime/scene/Script.h"

// Says that a tap on this node spends something or gives it up for good:
//
//     {"name": "buyButton", "base": "Moldes/parts/YellowButton", "CostlyTap": {}, …}
//
// So it does not count while somebody just taps on at one place, unless he has had time to read what it costs.
class CostlyTap : public Script {
  public:
    double ShownAt() const { return shownAt; }  // in real time

  protected:
    void OnEnabled() override;

  private:
    double shownAt = 0;
};
