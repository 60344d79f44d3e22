#pragma once

#include <cstdint>

#include "foundation/base/ServiceLocator.h"
#include "kit/DateTime.h"
#include "kit/Delegate.h"
#include "kit/Signal.h"

// What time it is for the game's server, whatever the device shows. Live events and offers go by it; lives do not.
class ITimeManager : public virtual Service {
  public:
    virtual std::int64_t ServerTimeDifference() const = 0;  // seconds that the server is ahead of the device
    virtual bool IsTimeSyncedWithServer() const = 0;
    // Asks the server; told at the end, whatever came of it.
    virtual void TrySyncTimeWithServer(Delegate<> onComplete) = 0;
    // What a server has just said, in Unix seconds. What no calendar has, as 0 and less, changes nothing.
    virtual void RefreshTimeSyncWithServer(std::int64_t serverTime) = 0;
    virtual void MarkTimeNotSyncedWithServer() = 0;

    std::int64_t GetCurrentServerUnixTime() const;
    DateTime GetCurrentServerUTCTime() const { return DateTime::FromUnixSeconds(GetCurrentServerUnixTime()); }
    DateTime GetCurrentLocalTimeTime() const { return GetCurrentServerUTCTime().ToLocal(); }

    Signal<> OnTimeSyncWithServerStateChanged;  // also when it was the same before
};
inline ITimeManager& ServerTime() { return ServiceLocator::Find<ITimeManager>(); }
