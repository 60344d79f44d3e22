#pragma once

#include <functional>

#include "foundation/base/ServiceLocator.h"

// The game's state, where a change may have to be taken back after all: one that another device has to confirm.
class UndoableStore : public virtual Service {
  public:
    // As KeyValueStore::Together: all of it or, should the call throw, nothing. What cannot be written throws, too.
    // Gives back what undoes it as one write.
    virtual std::function<void()> TogetherWithUndo(const std::function<void()>& change) = 0;
};
