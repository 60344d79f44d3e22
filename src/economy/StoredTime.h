#pragma once

#include <cstdint>
#include <string_view>

#include "foundation/base/PersistentTypes.h"

// A stored number of seconds that must not keep the game from starting: one that cannot be read is logged, and set to
// the default.
class StoredTime {
  public:
    explicit StoredTime(std::string_view key) : time(key) {}

    std::int64_t Get(std::int64_t defaultValue) const;
    void Set(std::int64_t value) const { time.Set(value); }

  private:
    PersistentLong time;
};
