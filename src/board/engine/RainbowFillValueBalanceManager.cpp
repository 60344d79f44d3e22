#include "board/engine/RainbowFillValueBalanceManager.h"

#include <algorithm>
#include <array>

#include "board/engine/Events.h"

namespace {

constexpr std::array levelValues = {0.0f, 0.05f, 0.1f, 0.15f};
constexpr int highestLevel = levelValues.size() - 1;

}  // namespace

RainbowFillValueBalanceManager::RainbowFillValueBalanceManager()
    : currentBalanceLevel(std::clamp(storedBalanceLevel.Get(), 0, highestLevel)) {
    ServiceLocator::Find<EventManager>().Register(*this);
}

void RainbowFillValueBalanceManager::OnEvent(const GameEvent& event, Ptr<Living> sender) {
    const Ptr<const LevelEndedEvent> levelEnded = As<LevelEndedEvent>(event);
    if (!levelEnded) return;
    if (levelEnded->result == LevelResult::Lose)
        IncrementBalanceLevel();
    else
        ResetBalanceLevel();
}

void RainbowFillValueBalanceManager::IncrementBalanceLevel() {
    SetBalanceLevel(std::min(currentBalanceLevel + 1, highestLevel));
}

void RainbowFillValueBalanceManager::SetBalanceLevel(int level) {
    currentBalanceLevel = level;
    storedBalanceLevel.Set(level);
}

float RainbowFillValueBalanceManager::CurrentFillValueFor(float baseValue) const {
    return levelValues.at(currentBalanceLevel) + baseValue;
}
