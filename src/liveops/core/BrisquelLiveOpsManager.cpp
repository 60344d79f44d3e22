#include "liveops/core/BrisquelLiveOpsManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/EnumNames.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "server/EventValues.h"

namespace {

std::int64_t PlayableSince(const BrisquelEventMetaData& event) { return std::max(event.joinTime, event.startTime); }

}  // namespace

void BrisquelLiveOpsManager::Follow(std::unique_ptr<BrisquelEventMetaData> joined, ClaimSender sendClaim) {
    const auto known =
        std::ranges::find(joinedEvents, joined->GetId(), [](const auto& event) { return event->data->GetId(); });
    if (known == joinedEvents.end()) {
        EventValues::Claim(joined->GetId());
        const auto place = std::ranges::upper_bound(joinedEvents, PlayableSince(*joined), {},
                                                    [](const auto& event) { return PlayableSince(*event->data); });
        joinedEvents.insert(place, std::make_unique<JoinedEvent>(std::move(joined), std::move(sendClaim)));
        return;
    }
    JoinedEvent& event = **known;
    if (joined->configVersion < (event.newerData ? event.newerData : event.data)->configVersion) return;
    // Once a claim was accepted, the event stays closed, even if a late answer still reports it. It only goes on if it
    // had ended too soon, because the device's clock ran ahead.
    const bool hasEndedTooSoon = event.data->stage >= EventLifeTimeStage::Finished && !joined->IsOver();
    if (event.claim == JoinedEvent::Claim::Accepted && hasEndedTooSoon) event.claim = JoinedEvent::Claim::None;
    event.data->stage = joined->stage;
    event.newerData = ToJson(*joined) == ToJson(*event.data) ? nullptr : std::move(joined);
}

void BrisquelLiveOpsManager::Debug_SetStage(const BrisquelEventMetaData& event, EventLifeTimeStage stage) {
    for (const auto& joined : joinedEvents)
        if (joined->data.get() == &event) joined->data->stage = stage;
    Events().Propagate(LiveOpsAnsweredEvent(), this);
}

// A refused claim is sent again when a new main menu opens, but not each time that a popup in it closes.
void BrisquelLiveOpsManager::OnMainMenuInFront(const MainMenuInFrontEvent&, Ptr<Living> menu) {
    if (menu != lastMenu.Get())
        for (const auto& event : joinedEvents)
            if (event->claim == JoinedEvent::Claim::Refused) event->claim = JoinedEvent::Claim::None;
    if (menu) lastMenu = *menu;
    Settle();
}

void BrisquelLiveOpsManager::Pause() {
    for (const auto& event : joinedEvents) event->controller.reset();
}

void BrisquelLiveOpsManager::Settle() {
    for (const auto& event : joinedEvents) {
        const bool isPlaying = event->controller && !IsHeldBack(*event);
        if (event->newerData) {  // a running event begins again with them
            event->controller.reset();
            event->Use(std::move(event->newerData));
        }
        if (!isPlaying || !event->ShouldRun())
            event->controller.reset();
        else if (!event->controller)
            Begin(*event);
    }
    for (const auto& event : joinedEvents)
        if (!event->controller && event->ShouldRun() && !IsHeldBack(*event)) Begin(*event);
    for (const auto& event : joinedEvents)
        if (!event->controller && event->MayBeClaimed()) SendClaim(*event);
}

void BrisquelLiveOpsManager::Begin(JoinedEvent& event) {
    LogEvent(LogType::InfoLog, *event.data, fmt::format("Starting stage of '{}'", NameOf(event.data->stage)));
    try {
        event.controller = event.kind->Begin(*event.data);
    } catch (const std::exception& reason) {
        DebugPro::LogException<LiveOpsLogTag>(
            fmt::format("Couldn't create event root for event {}\nThe live event {} cannot be played: {}",
                        TypeOf(*event.data).FullName(), event.data->GetId(), reason.what()));
        event.isUnsound = true;
    }
}

void BrisquelLiveOpsManager::SendClaim(JoinedEvent& event) {
    event.claim = JoinedEvent::Claim::Sent;
    const auto onAnswer = [&event](bool isAccepted) {
        event.claim = isAccepted ? JoinedEvent::Claim::Accepted : JoinedEvent::Claim::Refused;
        if (!isAccepted && event.data->stage == EventLifeTimeStage::Terminated)
            LogEvent(LogType::ErrorLog, *event.data,
                     "[EventLifeTimeManager]: TerminateEvent failed to call communicationPort. InformEventClosed.");
    };
    event.sendClaim(*event.data, {event, onAnswer});
}

bool BrisquelLiveOpsManager::IsHeldBack(const JoinedEvent& event) const {
    const std::string_view group = event.kind->options.onlyOneOf;
    if (group.empty()) return false;
    const auto isRival = [group](const auto& other) {
        return other->kind && other->kind->options.onlyOneOf == group && other->ShouldRun();
    };
    const auto isEndedRival = [&isRival](const auto& other) { return other->data->IsOver() && isRival(other); };
    const auto isPlayingRival = [&isRival](const auto& other) { return other->controller && isRival(other); };
    const auto own = std::ranges::find(joinedEvents, &event, &std::unique_ptr<JoinedEvent>::get);
    const bool hasEarlierRival = std::any_of(joinedEvents.begin(), own, isRival);
    switch (event.kind->options.whileTwo) {
        case WhileTwo::NoneBegins:
            if (event.controller) return false;
            if (!event.data->IsOver()) return hasEarlierRival || std::any_of(own + 1, joinedEvents.end(), isRival);
            return std::ranges::any_of(joinedEvents, isPlayingRival) ||
                   std::any_of(joinedEvents.begin(), own, isEndedRival);
        case WhileTwo::TheEarlierPlays:
            return hasEarlierRival;
        case WhileTwo::TheLatestEndedPlays:
            return event.data->IsOver() && std::any_of(own + 1, joinedEvents.end(), isEndedRival);
    }
}

void BrisquelLiveOpsManager::JoinedEvent::Use(std::unique_ptr<BrisquelEventMetaData> newData) {
    data = std::move(newData);
    kind = LiveEventKind::Find(*data);
    isUnsound = false;
    if (!kind)
        DebugPro::LogException<LiveOpsLogTag>(
            fmt::format("Couldn't create event root for event {}\nThe live event {} cannot be played: this game has no "
                        "event of type \"{}\"",
                        TypeOf(*data).FullName(), data->GetId(), data->eventRootType));
}

bool BrisquelLiveOpsManager::JoinedEvent::ShouldRun() const {
    if (data->stage == EventLifeTimeStage::PreActivated || claim == Claim::Accepted) return false;
    const Standing standing = GetStanding();
    return standing == Standing::Owed || (standing == Standing::Playing && !data->IsOver());
}

bool BrisquelLiveOpsManager::JoinedEvent::MayBeClaimed() const {
    if (claim != Claim::None || ShouldRun()) return false;
    const Claimed claimed = kind ? kind->options.claimed : Claimed::AfterTheEnd;
    switch (data->stage) {
        case EventLifeTimeStage::PreActivated:
            return false;
        case EventLifeTimeStage::Activated:  // a device's clock that runs ahead must not cost the player an event
            return claimed == Claimed::AtOnce && !isUnsound && GetStanding() == Standing::Done;
        case EventLifeTimeStage::Finished:  // wait for data that can be played: the player may have won something
            if (isUnsound) return false;
            return claimed == Claimed::AfterTheEnd || (claimed == Claimed::AtOnce && GetStanding() == Standing::Done);
        case EventLifeTimeStage::Terminated:
            return true;
    }
}

Standing BrisquelLiveOpsManager::JoinedEvent::GetStanding() const {
    if (!kind || isUnsound) return Standing::Done;
    try {
        return kind->StandingOf(*data);
    } catch (const std::exception& reason) {
        LogError(
            fmt::format("The standing of the live event {} cannot be determined: {}", data->GetId(), reason.what()));
        isUnsound = true;
        return Standing::Done;
    }
}
