#include "liveops/core/LiveOpsServices.h"

#include "liveops/core/BrisquelLiveOpsServerCommunicationPort.h"
#include "liveops/core/BrisquelLiveOpsServerCommunicationPortV2.h"
#include "liveops/core/LocalBrisquelLiveOpsServerCommunicationPort.h"
#include "server/ITimeManager.h"
#include "server/client/URLRepositoryService.h"

namespace {

const URLs& Servers() { return ServiceLocator::Find<URLRepositoryService>().CurrentUrls(); }

std::unique_ptr<EventLifeTimeCommunicationPort> OlderServer() {
    const std::string& url = Servers().TessaloomLiveopsServer;
    if (url.empty()) return std::make_unique<LocalBrisquelLiveOpsServerCommunicationPort>();
    return std::make_unique<BrisquelLiveOpsServerCommunicationPort>(url);
}

std::int64_t Today() { return ServerTime().GetCurrentServerUnixTime() / (24 * 3600); }

}  // namespace

LiveOpsServices::LiveOpsServices()
    : olderServer(OlderServer()),
      olderEvents(*olderServer, *manager, assets, {.keys = "EventsLifeTime"}),
      newerServer(std::make_unique<BrisquelLiveOpsServerCommunicationPortV2>()),
      newerEvents(*newerServer, *manager, assets, {.keys = "EventsLifeTimeV2", .lateStageRetryDelay = 600}),
      timeChanged(ServerTime().OnTimeSyncWithServerStateChanged.Connect(*this, &LiveOpsServices::OnTimeChanged)) {}

// Both servers are asked at once.
void LiveOpsServices::Initialize(Delegate<> onCompleted) {
    calendarDay = Today();
    const bool hasNewerServer = !Servers().JWTServer.empty();
    const auto remaining = std::make_shared<int>(hasNewerServer ? 2 : 1);
    const auto complete = [remaining, onCompleted] {
        if (--*remaining == 0) onCompleted();
    };
    olderEvents.Initialize({*this, complete});
    if (hasNewerServer) newerEvents.Initialize({*this, complete});
}

// Servers are asked again after a day. Events from the local calendar change at midnight instead.
void LiveOpsServices::UpdateCalendarEvents() {
    const std::int64_t today = Today();
    const bool isNewDay = std::exchange(calendarDay, today) != today;
    if (isNewDay && Servers().TessaloomLiveopsServer.empty()) olderEvents.Initialize({});
}

// If the device's clock runs ahead, events that were only just reported may seem to be over.
void LiveOpsServices::SyncTime() {
    if (!ServerTime().IsTimeSyncedWithServer()) ServerTime().TrySyncTimeWithServer({});
}

void LiveOpsServices::OnTimeChanged() {
    if (ServerTime().IsTimeSyncedWithServer()) Events().Propagate(LiveOpsAnsweredEvent(), this);
}
