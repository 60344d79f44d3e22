#pragma once

#include "server/ITimeManager.h"

// The device's clock, corrected by what a server said in this run.
class TimeManager : public ITimeManager {
  public:
    using Request = Delegate<Delegate<>>;  // asks a server, and then calls back

    explicit TimeManager(Request request = {});

    std::int64_t ServerTimeDifference() const override { return serverTimeDifference; }
    bool IsTimeSyncedWithServer() const override { return isTimeSyncedWithServer; }
    bool IsSurelySyncedWithServer() const override;
    void TrySyncTimeWithServer(Delegate<> onComplete) override;
    void RefreshTimeSyncWithServer(std::int64_t serverTime) override;
    void MarkTimeNotSyncedWithServer() override { SetTimeSynced(false); }

  private:
    void SetTimeSynced(bool isSynced);
    void WatchClock();

    Request request;
    DateTime lastCheck;  // on the device's clock
    std::int64_t serverTimeDifference = 0;
    bool isTimeSyncedWithServer = false;
};
