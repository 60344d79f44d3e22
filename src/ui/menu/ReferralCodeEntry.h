#pragma once

#include "foundation/base/Completion.h"
#include "foundation/base/ServiceLocator.h"

// Where a player enters the code of the friend who has invited him.
class ReferralCodeEntry : public virtual Service {
  public:
    virtual bool CanEnterCode() const = 0;            // not without a server
    virtual void EnterCode(Completion onFinish) = 0;  // `onFinish` is called with or without a code
};
