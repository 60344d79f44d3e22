#include "economy/LevelSessionProfiler.h"

#include <algorithm>

#include "board/engine/Events.h"

LevelReservedRewardsHandler::LevelReservedRewardsHandler() { ServiceLocator::Find<EventManager>().Register(*this); }

void LevelReservedRewardsHandler::ConsumeReservedReward(const Type& rewardType) {
    const auto found = std::ranges::find(reservedRewardsTypes, &rewardType);
    if (found != reservedRewardsTypes.end()) reservedRewardsTypes.erase(found);
}

bool LevelReservedRewardsHandler::DoesRewardOfTypeExist(const Type& rewardType) const {
    return std::ranges::find(reservedRewardsTypes, &rewardType) != reservedRewardsTypes.end();
}

void LevelReservedRewardsHandler::OnEvent(const GameEvent& event, Ptr<Living> sender) {
    const Ptr<const LevelEndedEvent> ended = As<LevelEndedEvent>(event);
    const bool isWon = ended && ended->result == LevelResult::Win;
    if (isWon || As<LevelGaveUpEvent>(event) || As<LevelRetriedEvent>(event) || As<LevelAbortedEvent>(event))
        reservedRewardsTypes.clear();
}
