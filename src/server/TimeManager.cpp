#include "server/TimeManager.h"

#include "foundation/base/DeviceClock.h"

void TimeManager::TrySyncTimeWithServer(Delegate<> onComplete) {
    if (request)
        request(std::move(onComplete));
    else
        onComplete();
}

void TimeManager::RefreshTimeSyncWithServer(std::int64_t serverTime) {
    if (serverTime <= 0 || serverTime > DateTime::Latest().UnixSeconds()) return;
    serverTimeDifference = serverTime - NowTimeUnix();
    SetTimeSynced(true);
}

void TimeManager::SetTimeSynced(bool isSynced) {
    isTimeSyncedWithServer = isSynced;
    OnTimeSyncWithServerStateChanged.Raise();
}
