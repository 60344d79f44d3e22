#pragma once

#include "kit/Signal.h"

// A count that refills itself with time.
class RegenerativeValue : public virtual Living {
  public:
    virtual int CurrentValue() const = 0;
    virtual bool IsFull() const = 0;
    virtual void Refill() = 0;
    virtual float RemainingSecondsToNextRegeneration() const = 0;

    Signal<int, int> OnValueChanged;  // from, to
};
