#pragma once

#include <functional>

#include "foundation/base/ServiceLocator.h"

// Remembers what the player has paid for, so that he has it even if he restores a saved game that lacks it.
class PaymentKeeper : public virtual Service {
  public:
    // Calls `give`, which gives him what he has paid for, and remembers it within the same write.
    virtual void Keep(const std::function<void()>& give) = 0;
};
