#pragma once

#include "server/ITimeManager.h"

// The device's clock, until there is a server to ask.
class TimeManagerStandIn : public ITimeManager {
  public:
    std::int64_t ServerTimeDifference() const override { return 0; }
    bool IsTimeSyncedWithServer() const override { return false; }
    void TrySyncTimeWithServer(Delegate<> onComplete) override { onComplete(); }
    void MarkTimeNotSyncedWithServer() override {}
};
