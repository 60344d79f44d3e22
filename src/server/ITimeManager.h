#pragma once

#include <cstdint>

#include "foundation/base/ServiceLocator.h"
#include "kit/DateTime.h"
#include "kit/Delegate.h"
#include "kit/Signal.h"

// The time of the game's server, whatever the device's clock shows. Live events and offers go by it; lives do not.
class ITimeManager : public virtual Service {
  public:
    virtual std::int64_t ServerTimeDifference() const = 0;  // seconds that the server is ahead of the device
    virtual bool IsTimeSyncedWithServer() const = 0;
    // The same, but false as soon as the device's clock is set, not only a moment later. Ask this before correcting a
    // stored time, as that cannot be undone.
    virtual bool IsSurelySyncedWithServer() const = 0;
    // Asks the server. `onComplete` is called at the end, even if that failed.
    virtual void TrySyncTimeWithServer(Delegate<> onComplete) = 0;
    // Takes the time that a server has just told, in Unix seconds. An impossible time, such as 0 or less, is ignored.
    virtual void RefreshTimeSyncWithServer(std::int64_t serverTime) = 0;
    virtual void MarkTimeNotSyncedWithServer() = 0;

    std::int64_t GetCurrentServerUnixTime() const;
    DateTime GetCurrentServerUTCTime() const { return DateTime::FromUnixSeconds(GetCurrentServerUnixTime()); }
    DateTime GetCurrentLocalTimeTime() const { return GetCurrentServerUTCTime().ToLocal(); }

    Signal<> OnTimeSyncWithServerStateChanged;  // even if the state is the same as before
};
inline ITimeManager& ServerTime() { return ServiceLocator::Find<ITimeManager>(); }
