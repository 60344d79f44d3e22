#pragma once

#include "foundation/base/ServiceLocator.h"

// Where players who run out of lives find those that others have sent them.
class LifeInbox : public virtual Service {
  public:
    virtual bool IsAvailable() const = 0;
    virtual void OpenInbox() = 0;
};
