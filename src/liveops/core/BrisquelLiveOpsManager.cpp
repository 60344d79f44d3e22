#include "liveops/core/BrisquelLiveOpsManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Log.h"

namespace {

std::int64_t PlayableSince(const BrisquelEventMetaData& event) { return std::max(event.joinTime, event.startTime); }

}  // namespace

void BrisquelLiveOpsManager::Follow(std::vector<std::unique_ptr<BrisquelEventMetaData>> joined,
                                    EventLifeTimeCommunicationPort& server) {
    for (std::unique_ptr<BrisquelEventMetaData>& data : joined) {
        const auto known =
            std::ranges::find(roots, data->GetId(), [](const auto& root) { return root->data->GetId(); });
        if (known == roots.end()) {
            const auto place = std::ranges::upper_bound(roots, PlayableSince(*data), {},
                                                        [](const auto& root) { return PlayableSince(*root->data); });
            const Root& root = **roots.insert(place, std::make_unique<Root>(std::move(data), server));
            if (!root.kind) LogError(fmt::format("No live event is called \"{}\"", root.data->eventRootType));
        } else if (Root& root = **known; data->configVersion >= root.data->configVersion) {
            root.data->stage = data->stage;
            if (data->configVersion > root.data->configVersion) root.newer = std::move(data);
        }
    }
    ServiceLocator::Find<EventManager>().Propagate(LiveOpsAnsweredEvent(), this);
}

void BrisquelLiveOpsManager::Settle() {
    std::erase_if(roots, [](const auto& root) { return root->claim == Root::Claim::Taken; });
    for (const auto& root : roots) {
        const bool isPlaying = root->controller && root->IsWanted() && !IsHeldBack(*root);
        if (root->newer || !isPlaying) root->controller.reset();
        if (!root->newer) continue;
        root->data = std::move(root->newer);
        root->isUnsound = false;
        if (isPlaying && root->IsWanted()) Begin(*root);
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
    const Delegate<bool> onDone(
        root, [&root](bool isTaken) { root.claim = isTaken ? Root::Claim::Taken : Root::Claim::None; });
    if (root.data->stage == EventLifeTimeStage::Terminated)
        root.server->InformEventClosed(*root.data, onDone);
    else
        root.server->InformEventClaimed(*root.data, onDone);
}

bool BrisquelLiveOpsManager::IsHeldBack(const Root& root) const {
    const std::string_view group = root.kind->options.onlyOneOf;
    const bool onlyByEarlierOnes = root.kind->options.whileTwo == WhileTwo::TheEarlierPlays;
    if (group.empty() || (!onlyByEarlierOnes && (root.controller || root.data->IsOver()))) return false;
    for (const auto& other : roots) {
        if (other.get() != &root && other->kind && other->kind->options.onlyOneOf == group && other->IsLeft())
            return true;
        if (other.get() == &root && onlyByEarlierOnes) break;
    }
    return false;
}

bool BrisquelLiveOpsManager::Root::IsLeft() const {
    const Standing standing = GetStanding();
    return standing == Standing::Owed || (standing == Standing::Playing && !data->IsOver());
}

bool BrisquelLiveOpsManager::Root::IsWanted() const {
    return data->stage != EventLifeTimeStage::PreActivated && IsLeft();
}

bool BrisquelLiveOpsManager::Root::MayBeClaimed() const {
    if (claim != Claim::None || IsWanted()) return false;
    const Claimed claimed = kind ? kind->options.claimed : Claimed::AfterTheEnd;
    switch (data->stage) {
        case EventLifeTimeStage::PreActivated:
            return false;
        case EventLifeTimeStage::Activated:  // a device's clock that runs ahead must not cost the player an event
            return claimed == Claimed::AtOnce && !isUnsound && GetStanding() == Standing::Done;
        case EventLifeTimeStage::Finished:
            return claimed == Claimed::AfterTheEnd || (claimed == Claimed::AtOnce && GetStanding() == Standing::Done);
        case EventLifeTimeStage::Terminated:
            return true;
    }
}

Standing BrisquelLiveOpsManager::Root::GetStanding() const {
    return kind && !isUnsound ? kind->StandingOf(*data) : Standing::Done;
}
