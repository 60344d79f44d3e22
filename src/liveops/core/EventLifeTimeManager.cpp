#include "liveops/core/EventLifeTimeManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/shop/IMarketManager.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/EnumNames.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/core/EmptyEvent.h"
#include "liveops/core/FetchableEventAssetManager.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "server/ITimeManager.h"

using enum EventLifeTimeStage;

namespace {

// How long to wait until a menu asks the server again about a stage that should be over by now.
constexpr std::chrono::minutes RetryDelay(10);
// The same after a failed request. It is short, because a phone that has just woken up soon finds its network.
constexpr std::chrono::seconds RetryDelayAfterFailure(10);
// How often the server is asked for new events.
constexpr std::chrono::days NewEventsInterval(1);

// Stages follow the server's clock. A phone's clock may run behind, and would ask for the next stage too late.
DateTime Now() { return ServerTime().GetCurrentServerUTCTime(); }

bool MayJoin(const BrisquelEventMetaData& event) {
    try {
        return event.CanJoin();
    } catch (const std::exception& reason) {
        LogEvent(LogType::ErrorLog, event,
                 fmt::format("Cannot check whether this event may be joined: {}", reason.what()));
        return false;
    }
}

}  // namespace

EventLifeTimeManager::EventLifeTimeManager(EventLifeTimeCommunicationPort& server, BrisquelLiveOpsManager& liveOps,
                                           FetchableEventAssetManager& assets, const Settings& settings)
    : server(server),
      liveOps(liveOps),
      assets(assets),
      store(settings.keys),
      lateStageRetryDelay(settings.lateStageRetryDelay) {}

void EventLifeTimeManager::Initialize(Delegate<> onCompleted) {
    constexpr float Patience = 0.9f;  // seconds; after an earlier delay, the start of the game waits just one second
    const FirstAnswer first;
    const auto useStored = [this, first, onCompleted] {
        if (first.Take()) SetupEvents(store.Load(), onCompleted, RetryDelayAfterFailure);
    };
    const auto useAnswer = [this, first, onCompleted, useStored, request = ++lastRequest](LiveEvents joined,
                                                                                          TimeSpan retryDelay) {
        if (request < lastAnswered) return useStored();  // a later request was answered first
        lastAnswered = request;
        Remember(joined);
        SetupEvents(std::move(joined), first.Take() ? onCompleted : Delegate<>(), retryDelay);
    };
    ServiceLocator::Find<TimeScheduler>().Schedule(Patience, {*this, useStored});
    server.RequestEventStages({*this, [this, useStored, useAnswer](EventLifeTimeCommunicationPort::LifeTimes answer) {
                                   if (answer)
                                       Join(std::move(*answer), {*this, useAnswer});
                                   else
                                       useStored();
                               }});
}

void EventLifeTimeManager::Join(EventLifeTimesMetaData lifeTimes, Delegate<LiveEvents, TimeSpan> onJoined) {
    LiveEvents& wanted = lifeTimes.availableToJoin;
    for (const auto& event : wanted) LogEvent(LogType::InfoLog, *event, "Available to join Event:");
    std::erase_if(wanted, [](const auto& event) { return !MayJoin(*event); });
    if (wanted.empty()) return onJoined(std::move(lifeTimes.joined), RetryDelay);
    const auto before = std::make_shared<EventLifeTimesMetaData>(std::move(lifeTimes));
    // If only the answer was lost, the player has joined all the same. So the server is asked once more, and then
    // `onJoined` is called again.
    const auto askAgain = [this, onJoined] {
        server.RequestEventStages({*this, [onJoined](EventLifeTimeCommunicationPort::LifeTimes answer) {
                                       if (answer) onJoined(std::move(answer->joined), RetryDelayAfterFailure);
                                   }});
    };
    server.JoinEvents(before->availableToJoin,
                      {*this, [this, before, onJoined, askAgain](EventLifeTimeCommunicationPort::LifeTimes answer) {
                           if (answer) return onJoined(std::move(answer->joined), RetryDelay);
                           for (const auto& event : before->availableToJoin)
                               LogEvent(LogType::WarningLog, *event,
                                        "Wanted to join this event, but requesting for join failed because of server");
                           onJoined(std::move(before->joined), RetryDelayAfterFailure);
                           ServiceLocator::Find<TimeScheduler>().Schedule(RetryDelayAfterFailure.count(),
                                                                          {*this, askAgain});
                       }});
}

// If the new data of an event cannot be read, or name an event that this game does not know, the event goes on with its
// former data: the player may have won something in it.
void EventLifeTimeManager::Remember(LiveEvents& joined) {
    for (auto& former : store.Load()) {
        const auto found = std::ranges::find(joined, former->GetId(), [](const auto& event) { return event->GetId(); });
        if (found == joined.end()) {
            assets.CleanUpEventAssets(former->GetId());
        } else if (As<EmptyEventMetaData>(**found) || (LiveEventKind::Find(*former) && !LiveEventKind::Find(**found))) {
            former->stage = (*found)->stage;
            *found = std::move(former);
        }
    }
    store.Save(joined);
}

void EventLifeTimeManager::SetupEvents(LiveEvents joined, Delegate<> onCompleted, TimeSpan retryDelay) {
    RescheduleUpdates(joined, retryDelay);
    const auto complete = [this, onCompleted] {
        onCompleted();
        Events().Propagate(LiveOpsAnsweredEvent(), this);
    };
    if (joined.empty()) return complete();
    const auto remaining = std::make_shared<std::size_t>(joined.size());
    for (std::unique_ptr<BrisquelEventMetaData>& event : joined) {
        const BrisquelEventMetaData& data = *event;
        const auto kept = std::make_shared<std::unique_ptr<BrisquelEventMetaData>>(std::move(event));
        const auto setUp = [this, kept, remaining, complete](bool hasAssets) {
            // A closed event may still owe the player something, so it is followed even without its assets.
            if (hasAssets || (*kept)->stage == Terminated) {
                Follow(std::move(*kept));
            } else {
                LogEvent(LogType::ErrorLog, **kept,
                         followed.contains((*kept)->GetId())
                             ? "[EventLifeTimeManager]: UpdateExistingEvent failed, because of failure in preparing "
                               "assets. This event wont be updated."
                             : "[EventLifeTimeManager]: CreateNewEvent failed for metaData because of failure in "
                               "preparing assets. This event wont be created.");
                if (nextRequest) nextRequest = std::min(*nextRequest, Now() + RetryDelay);  // to try again
            }
            if (--*remaining == 0) complete();
        };
        assets.PrepareAssets(data, {*this, setUp});
    }
}

void EventLifeTimeManager::Follow(std::unique_ptr<BrisquelEventMetaData> event) {
    LogEvent(LogType::InfoLog, *event, fmt::format("Joined Event, with Stage of '{}'", NameOf(event->stage)));
    followed.insert(event->GetId());
    liveOps.Follow(std::move(event), {*this, &EventLifeTimeManager::ClaimOrClose});
}

void EventLifeTimeManager::RescheduleUpdates(const LiveEvents& joined, TimeSpan retryDelay) {
    constexpr float MaxSchedulingDelay = 7200, SchedulingOffset = 1;  // in seconds
    TimeScheduler& scheduler = ServiceLocator::Find<TimeScheduler>();
    scheduler.UnSchedule({*this, &EventLifeTimeManager::Update});
    std::optional<float> soonest;
    const auto plan = [&soonest](float delay) {
        if (delay <= MaxSchedulingDelay) soonest = std::min(soonest.value_or(delay), delay);
    };
    const bool hasServerAnswered = retryDelay == RetryDelay;
    nextRequest = Now() + (hasServerAnswered ? NewEventsInterval : RetryDelay);
    for (const auto& event : joined) {
        if (event->stage != PreActivated && event->stage != Activated) continue;
        const DateTime end = DateTime::FromUnixSeconds(event->stage == Activated ? event->endTime : event->startTime);
        const float secondsLeft = std::chrono::duration<float>(end - Now()).count();
        const DateTime due = secondsLeft > 0 ? end : Now() + retryDelay;
        nextRequest = std::min(*nextRequest, due);
        if (secondsLeft > 0)
            plan(secondsLeft + SchedulingOffset);
        else if (lateStageRetryDelay > 0)
            plan(lateStageRetryDelay);
    }
    if (soonest) scheduler.Schedule(*soonest, {*this, &EventLifeTimeManager::Update});
}

// Scheduled calls do not run while the game is in the background, so this makes up for a request that was missed. If
// the next one is more than a day ahead, it was planned while the clock ran ahead, and the server is asked now.
void EventLifeTimeManager::CatchUp() {
    if (!nextRequest || (Now() <= *nextRequest && *nextRequest <= Now() + NewEventsInterval)) return;
    nextRequest.reset();
    Update();
}

void EventLifeTimeManager::ClaimOrClose(const BrisquelEventMetaData& event, Delegate<bool> onDone) {
    const auto cleanUp = [this, id = event.GetId(), onDone](bool isAccepted) {
        if (isAccepted) {
            assets.CleanUpEventAssets(id);
            store.CleanUpDataForEvent(id);
        }
        onDone(isAccepted);
    };
    if (event.stage == Terminated)
        server.InformEventClosed(event, {*this, cleanUp});
    else
        server.InformEventClaimed(event, {*this, cleanUp});
}
