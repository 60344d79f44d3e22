#include "liveops/core/EventLifeTimeManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/DeviceClock.h"
#include "foundation/base/TimeScheduler.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/FetchableEventAssetManager.h"
#include "liveops/core/LiveOpsLogTag.h"

using enum EventLifeTimeStage;

EventLifeTimeManager::EventLifeTimeManager(EventLifeTimeCommunicationPort& server, BrisquelLiveOpsManager& liveOps,
                                           FetchableEventAssetManager& assets, const Settings& settings)
    : server(server),
      liveOps(liveOps),
      assets(assets),
      store(settings.keys),
      patienceWithLateServers(settings.patienceWithLateServers) {}

void EventLifeTimeManager::Initialize(Delegate<> onCompleted) {
    server.RequestEventStages({*this, [this, onCompleted](EventLifeTimeCommunicationPort::LifeTimes answer) {
                                   if (answer)
                                       Join(std::move(*answer), onCompleted);
                                   else
                                       SetupEvents(store.Load(), onCompleted);
                               }});
}

void EventLifeTimeManager::Join(EventLifeTimesMetaData lifeTimes, Delegate<> onCompleted) {
    LiveEvents& wanted = lifeTimes.availableToJoin;
    std::erase_if(wanted, [](const auto& event) { return !event->CanJoin(); });
    if (wanted.empty()) return Take(std::move(lifeTimes.joined), std::move(onCompleted));
    const auto before = std::make_shared<EventLifeTimesMetaData>(std::move(lifeTimes));
    server.JoinEvents(before->availableToJoin,
                      {*this, [this, before, onCompleted](EventLifeTimeCommunicationPort::LifeTimes answer) {
                           if (answer) return Take(std::move(answer->joined), onCompleted);
                           for (const auto& event : before->availableToJoin)
                               LogEvent(LogType::WarningLog, *event,
                                        "Wanted to join this event, but requesting for join failed because of server");
                           Take(std::move(before->joined), onCompleted);
                       }});
}

void EventLifeTimeManager::Take(LiveEvents joined, Delegate<> onCompleted) {
    for (const auto& former : store.Load())
        if (std::ranges::find(joined, former->GetId(), [](const auto& event) { return event->GetId(); }) ==
            joined.end())
            assets.CleanUpEventAssets(former->GetId());
    store.Save(joined);
    SetupEvents(std::move(joined), std::move(onCompleted));
}

void EventLifeTimeManager::SetupEvents(LiveEvents joined, Delegate<> onCompleted) {
    RescheduleUpdates(joined);
    const auto missing = std::make_shared<std::size_t>(joined.size());
    if (joined.empty()) return onCompleted();
    for (std::unique_ptr<BrisquelEventMetaData>& event : joined) {
        const BrisquelEventMetaData& data = *event;
        const auto kept = std::make_shared<std::unique_ptr<BrisquelEventMetaData>>(std::move(event));
        const auto setUp = [this, kept, missing, onCompleted](bool hasAssets) {
            // What is closed may still owe the player something.
            if (hasAssets || (*kept)->stage == Terminated)
                Follow(std::move(*kept));
            else
                LogEvent(LogType::ErrorLog, **kept,
                         "[EventLifeTimeManager]: Its assets are missing. This event waits for the next answer.");
            if (--*missing == 0) onCompleted();
        };
        assets.PrepareAssets(data, {*this, setUp});
    }
}

void EventLifeTimeManager::Follow(std::unique_ptr<BrisquelEventMetaData> event) {
    LogEvent(LogType::InfoLog, *event, fmt::format("Joined Event, with Stage of '{}'", NameOf(event->stage)));
    liveOps.Follow(std::move(event), {*this, &EventLifeTimeManager::TellItIsOver});
}

void EventLifeTimeManager::RescheduleUpdates(const LiveEvents& joined) {
    constexpr float MaxSchedulingDelay = 7200, SchedulingOffset = 1;
    TimeScheduler& scheduler = ServiceLocator::Find<TimeScheduler>();
    scheduler.UnSchedule({*this, &EventLifeTimeManager::Update});
    std::optional<float> soonest;
    const auto plan = [&soonest](float delay) {
        if (delay <= MaxSchedulingDelay) soonest = std::min(soonest.value_or(delay), delay);
    };
    for (const auto& event : joined) {
        if (event->stage != PreActivated && event->stage != Activated) continue;
        const DateTime end = DateTime::FromUnixSeconds(event->stage == Activated ? event->endTime : event->startTime);
        const float seconds = std::chrono::duration<float>(end - UtcNow()).count();
        if (seconds > 0)
            plan(seconds + SchedulingOffset);
        else if (patienceWithLateServers > 0)
            plan(patienceWithLateServers);
    }
    if (soonest) scheduler.Schedule(*soonest, {*this, &EventLifeTimeManager::Update});
}

void EventLifeTimeManager::TellItIsOver(const BrisquelEventMetaData& event, Delegate<bool> onDone) {
    const auto cleanUp = [this, id = event.GetId(), onDone](bool isTaken) {
        if (isTaken) {
            assets.CleanUpEventAssets(id);
            store.CleanUpDataForEvent(id);
        }
        onDone(isTaken);
    };
    if (event.stage == Terminated)
        server.InformEventClosed(event, {*this, cleanUp});
    else
        server.InformEventClaimed(event, {*this, cleanUp});
}
