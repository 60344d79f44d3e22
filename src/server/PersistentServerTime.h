#pragma once

#include <algorithm>

#include "foundation/base/PersistentTypes.h"
#include "server/ITimeManager.h"

// A stored moment, on the server's clock.
class PersistentServerTime {
  public:
    explicit PersistentServerTime(std::string_view key) : time(key) {}

    void SetToNow() const { time.Set(Now()); }
    // Returns 0 if the moment was never set or lies in the future. A clock that ran ahead may have put it there, so it
    // is set to now once the server's time is known.
    std::int64_t SecondsSince() const {
        const std::int64_t saved = time.Get(-1), now = Now();
        if (saved > now && ServerTime().IsSurelySyncedWithServer()) SetToNow();
        return saved < 0 ? 0 : std::max<std::int64_t>(now - saved, 0);
    }

  private:
    static std::int64_t Now() { return ServerTime().GetCurrentServerUnixTime(); }

    PersistentLong time;
};
