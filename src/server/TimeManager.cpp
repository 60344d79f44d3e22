#include "server/TimeManager.h"

#include <utility>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/TimeScheduler.h"

TimeManager::TimeManager(Request request) : request(std::move(request)), lastCheck(UtcNow()) {
    if (this->request) WatchClock();
}

// After an empty battery, a phone may get its time from the network while the game is already open. What a server said
// before that holds no longer.
void TimeManager::WatchClock() {
    ServiceLocator::Find<TimeScheduler>().Schedule(1, {*this, &TimeManager::WatchClock});
    const bool wasSure = IsSurelySyncedWithServer();
    lastCheck = UtcNow();
    if (wasSure || !isTimeSyncedWithServer) return;
    MarkTimeNotSyncedWithServer();
    TrySyncTimeWithServer({});
}

bool TimeManager::IsSurelySyncedWithServer() const {
    constexpr std::chrono::minutes LongestStep(1);  // a longer one: the clock was set, or the phone slept
    return isTimeSyncedWithServer && std::chrono::abs(UtcNow() - lastCheck) < LongestStep;
}

void TimeManager::TrySyncTimeWithServer(Delegate<> onComplete) {
    if (request)
        request(std::move(onComplete));
    else
        onComplete();
}

void TimeManager::RefreshTimeSyncWithServer(std::int64_t serverTime) {
    if (serverTime <= 0 || serverTime > DateTime::Latest().UnixSeconds()) return;
    lastCheck = UtcNow();
    serverTimeDifference = serverTime - NowTimeUnix();
    SetTimeSynced(true);
}

void TimeManager::SetTimeSynced(bool isSynced) {
    isTimeSyncedWithServer = isSynced;
    OnTimeSyncWithServerStateChanged.Raise();
}
