#pragma once

#include "foundation/base/ServiceLocator.h"

// Where a player enters the code of the friend who has invited him.
class ReferralCodeEntry : public virtual Service {
  public:
    virtual void EnterCode(Delegate<> onFinish) = 0;  // told once, with or without a code
};
