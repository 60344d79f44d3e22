#include "liveops/core/BrisquelLiveOpsManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "server/EventValues.h"

namespace {

std::int64_t PlayableSince(const BrisquelEventMetaData& event) { return std::max(event.joinTime, event.startTime); }

}  // namespace

void BrisquelLiveOpsManager::Follow(std::unique_ptr<BrisquelEventMetaData> joined, Farewell tellItIsOver) {
    const auto known = std::ranges::find(roots, joined->GetId(), [](const auto& root) { return root->data->GetId(); });
    if (known == roots.end()) {
        EventValues::Claim(joined->GetId());
        const auto place = std::ranges::upper_bound(roots, PlayableSince(*joined), {},
                                                    [](const auto& root) { return PlayableSince(*root->data); });
        roots.insert(place, std::make_unique<Root>(std::move(joined), std::move(tellItIsOver)));
        return;
    }
    Root& root = **known;
    if (joined->configVersion < (root.newer ? root.newer : root.data)->configVersion) return;
    // A late answer says so of what is over, but that of the calendar, once a clock that ran ahead is right, means it.
    const bool hasEndedTooSoon = root.data->stage >= EventLifeTimeStage::Finished && !joined->IsOver();
    if (root.claim == Root::Claim::Taken && hasEndedTooSoon) root.claim = Root::Claim::None;
    root.data->stage = joined->stage;
    root.newer = ToJson(*joined) == ToJson(*root.data) ? nullptr : std::move(joined);
}

void BrisquelLiveOpsManager::Debug_SetStage(const BrisquelEventMetaData& event, EventLifeTimeStage stage) {
    for (const auto& root : roots)
        if (root->data.get() == &event) root->data->stage = stage;
    Events().Propagate(LiveOpsAnsweredEvent(), this);
}

// A refused claim is sent again when a new main menu opens, but not each time that a popup in it closes.
void BrisquelLiveOpsManager::OnMainMenuInFront(const MainMenuInFrontEvent&, Ptr<Living> menu) {
    if (menu != lastMenu.Get())
        for (const auto& root : roots)
            if (root->claim == Root::Claim::Refused) root->claim = Root::Claim::None;
    if (menu) lastMenu = *menu;
    Settle();
}

void BrisquelLiveOpsManager::Pause() {
    for (const auto& root : roots) root->controller.reset();
}

void BrisquelLiveOpsManager::Settle() {
    for (const auto& root : roots) {
        const bool isPlaying = root->controller && !IsHeldBack(*root);
        if (root->newer) {
            root->controller.reset();
            root->Take(std::move(root->newer));
        }
        if (!isPlaying || !root->IsWanted())
            root->controller.reset();
        else if (!root->controller)
            Begin(*root);
    }
    for (const auto& root : roots)
        if (!root->controller && root->IsWanted() && !IsHeldBack(*root)) Begin(*root);
    for (const auto& root : roots)
        if (!root->controller && root->MayBeClaimed()) TellItIsOver(*root);
}

void BrisquelLiveOpsManager::Begin(Root& root) {
    try {
        root.controller = root.kind->Begin(*root.data);
    } catch (const std::exception& reason) {
        LogError(fmt::format("The live event {} cannot be played: {}", root.data->GetId(), reason.what()));
        root.isUnsound = true;
    }
}

void BrisquelLiveOpsManager::TellItIsOver(Root& root) {
    root.claim = Root::Claim::Sent;
    const auto keep = [&root](bool isTaken) { root.claim = isTaken ? Root::Claim::Taken : Root::Claim::Refused; };
    root.tellItIsOver(*root.data, {root, keep});
}

bool BrisquelLiveOpsManager::IsHeldBack(const Root& root) const {
    const std::string_view group = root.kind->options.onlyOneOf;
    if (group.empty()) return false;
    const auto isRival = [group](const auto& other) {
        return other->kind && other->kind->options.onlyOneOf == group && other->IsWanted();
    };
    const auto isEndedRival = [&isRival](const auto& other) { return other->data->IsOver() && isRival(other); };
    const auto isPlayingRival = [&isRival](const auto& other) { return other->controller && isRival(other); };
    const auto own = std::ranges::find(roots, &root, &std::unique_ptr<Root>::get);
    const bool isSecond = std::any_of(roots.begin(), own, isRival);
    switch (root.kind->options.whileTwo) {
        case WhileTwo::NoneBegins:
            if (root.controller) return false;
            if (!root.data->IsOver()) return isSecond || std::any_of(own + 1, roots.end(), isRival);
            return std::ranges::any_of(roots, isPlayingRival) || std::any_of(roots.begin(), own, isEndedRival);
        case WhileTwo::TheEarlierPlays:
            return isSecond;
        case WhileTwo::TheLatestEndedPlays:
            return root.data->IsOver() && std::any_of(own + 1, roots.end(), isEndedRival);
    }
}

void BrisquelLiveOpsManager::Root::Take(std::unique_ptr<BrisquelEventMetaData> given) {
    data = std::move(given);
    kind = LiveEventKind::Find(*data);
    isUnsound = false;
    if (!kind) LogError(fmt::format("No live event is called \"{}\"", data->eventRootType));
}

bool BrisquelLiveOpsManager::Root::IsWanted() const {
    if (data->stage == EventLifeTimeStage::PreActivated || claim == Claim::Taken) return false;
    const Standing standing = GetStanding();
    return standing == Standing::Owed || (standing == Standing::Playing && !data->IsOver());
}

bool BrisquelLiveOpsManager::Root::MayBeClaimed() const {
    if (claim != Claim::None || IsWanted()) return false;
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

Standing BrisquelLiveOpsManager::Root::GetStanding() const {
    if (!kind || isUnsound) return Standing::Done;
    try {
        return kind->StandingOf(*data);
    } catch (const std::exception& reason) {
        LogError(fmt::format("Nobody can say how the live event {} stands: {}", data->GetId(), reason.what()));
        isUnsound = true;
        return Standing::Done;
    }
}
