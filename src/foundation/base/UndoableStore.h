#pragma once

#include <functional>

#include "foundation/base/ServiceLocator.h"

// The game's state, for a change that may have to be undone, as another device has to confirm it.
class UndoableStore : public virtual Service {
  public:
    // Like KeyValueStore::Together, but if the call throws, nothing is changed, and a failure to write throws, too.
    // Returns a function that undoes the change as one write.
    virtual std::function<void()> TogetherWithUndo(const std::function<void()>& change) = 0;
};
