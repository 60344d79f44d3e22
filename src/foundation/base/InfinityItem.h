#pragma once

#include <string>

#include "foundation/base/PersistentTypes.h"

// A stored period in which an item can be used without limit.
class InfinityItem {
  public:
    explicit InfinityItem(std::string_view itemId);

    const std::string& ItemId() const { return itemId; }
    // Extends the running period, or begins a new one now. A period whose start still lies ahead begins now, too.
    void AddInfinityDuration(int durationInSecond);
    std::int64_t StartTime() const { return persistentStartTime.Get(); }  // in Unix seconds
    void BeginNow() const;
    bool IsAvailable() const;
    int RemainingDuration() const;  // in seconds; negative once it is over

  private:
    std::int64_t SecondsLeft() const;

    std::string itemId;
    PersistentLong persistentStartTime;
    PersistentInt persistentDurationTime;
};
