#include "liveops/events/pursuit/MissionPursuitGameEvent.h"

#include <algorithm>

#include "foundation/base/TimeScheduler.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/pursuit/MissionPursuitController.h"
#include "server/ITimeManager.h"

namespace MissionPursuit {

namespace {

const LiveEvent<MissionPursuitGameEventMetaData, MissionPursuitGameEvent> period(
    "Zoror3.LiveOps.MissionPursuit.Data.MissionPursuitGameEventMetaData",
    "Zoror3.LiveOps.MissionPursuit.Game.MissionPursuitGameEventRoot");

std::int64_t Now() { return ServerTime().GetCurrentServerUnixTime(); }

}  // namespace

// Sends points that the server had not heard of when the game was closed. It waits a moment, because the pursuit that
// knows these points may begin after this event.
MissionPursuitGameEvent::MissionPursuitGameEvent(const MissionPursuitGameEventMetaData& data)
    : score(data, Rivals::Players, data.GetId() + "_synced_score", {*this, &MissionPursuitGameEvent::EarnedPoints},
            {*this, &MissionPursuitGameEvent::SendNewPoints}),
      data(data) {
    ServiceLocator::Find<TimeScheduler>().Schedule(0.5f, {*this, &MissionPursuitGameEvent::SendNewPoints});
}

bool MissionPursuitGameEvent::IsUnlocked() const { return data.leaderboardStartTime < Now(); }

bool MissionPursuitGameEvent::IsActive() const { return IsUnlocked() && Now() < data.leaderboardEndTime; }

TimeSpan MissionPursuitGameEvent::GetLeaderboardRemainedTime() const {
    return std::max(DateTime::FromUnixSeconds(data.leaderboardEndTime) - DateTime::FromUnixSeconds(Now()), TimeSpan());
}

// The points that the player has made with his dice in this period. Nothing more is added once the board is closed.
int MissionPursuitGameEvent::EarnedPoints() const {
    int points = 0;
    if (!IsActive()) return points;
    for (const auto& pursuit : ServiceLocator::Find<BrisquelLiveOpsManager>().FindAll<MissionPursuitController>()) {
        const DiceGameRecord dices = pursuit->diceGame.Turn();
        if (const auto made = dices.scores.find(data.GetId()); made != dices.scores.end()) points += made->second;
    }
    return points;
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
