/*
 * Keeps a saved count of losses in a row, capped at the end of a small table, and adds the table's
 * bonus to the base fill value; any result but a loss sets it back to 0.
 */
#include "board/engine/RainbowFillValueBalanceManager.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::array levelValues = {0.0f, 0.05f, 0.1f, 0.15f};  // added to the base value, by balance level
constexpr int highestLevel = levelValues.size() - 1;

}  // namespace

// Clamping keeps a stored number outside the table from making at() throw in CurrentFillValueFor.
RainbowFillValueBalanceManager::RainbowFillValueBalanceManager()
    : currentBalanceLevel(std::clamp(storedBalanceLevel.Get(), 0, highestLevel)) {}

void RainbowFillValueBalanceManager::OnLevelEnded(const LevelEndedEvent& ended) {
    if (ended.result == LevelResult::Lose)
        IncrementBalanceLevel();
    else
        ResetBalanceLevel();
}

void RainbowFillValueBalanceManager::IncrementBalanceLevel() {
    SetBalanceLevel(std::min(currentBalanceLevel + 1, highestLevel));
}

// Does not clamp, so callers must pass 0 to highestLevel.
void RainbowFillValueBalanceManager::SetBalanceLevel(int level) {
    currentBalanceLevel = level;
    storedBalanceLevel.Set(level);
}

float RainbowFillValueBalanceManager::CurrentFillValueFor(float baseValue) const {
    return levelValues.at(currentBalanceLevel) + baseValue;
}
