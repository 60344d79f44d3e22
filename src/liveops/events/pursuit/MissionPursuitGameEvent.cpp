#include "liveops/events/pursuit/MissionPursuitGameEvent.h"

#include <algorithm>

#include "liveops/core/BrisquelLiveOpsManager.h"
#include "server/ITimeManager.h"

namespace MissionPursuit {

namespace {

const LiveEvent<MissionPursuitGameEventMetaData, MissionPursuitGameEvent> period(
    "Zoror3.LiveOps.MissionPursuit.Data.MissionPursuitGameEventMetaData",
    "Zoror3.LiveOps.MissionPursuit.Game.MissionPursuitGameEventRoot");

std::int64_t Now() { return ServiceLocator::Find<ITimeManager>().GetCurrentServerUnixTime(); }

}  // namespace

bool MissionPursuitGameEvent::IsUnlocked() const { return data.leaderboardStartTime < Now(); }

bool MissionPursuitGameEvent::IsActive() const { return IsUnlocked() && Now() < data.leaderboardEndTime; }

TimeSpan MissionPursuitGameEvent::GetLeaderboardRemainedTime() const {
    return std::chrono::seconds(std::max<std::int64_t>(data.leaderboardEndTime - Now(), 0));
}

std::vector<Ptr<MissionPursuitGameEvent>> MissionPursuitGameEvent::All() {
    if (!ServiceLocator::Has<BrisquelLiveOpsManager>()) return {};
    auto periods = ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<MissionPursuitGameEvent>();
    std::ranges::sort(periods, {}, [](const auto& event) { return event->data.leaderboardStartTime; });
    return periods;
}

Ptr<MissionPursuitGameEvent> MissionPursuitGameEvent::Active() {
    for (const Ptr<MissionPursuitGameEvent>& event : All())
        if (event->IsActive()) return event;
    return nullptr;
}

}  // namespace MissionPursuit
