#include "liveops/events/seasonpass/SeasonPassBadgeEarningManager.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "liveops/events/seasonpass/Events.h"
#include "liveops/events/seasonpass/SeasonPassLiveopsLogTag.h"

namespace SeasonPass {

SeasonPassBadgeEarningManager::SeasonPassBadgeEarningManager(const SeasonPassEventMetaData& data,
                                                             const SeasonPassProfiler& stored,
                                                             const SeasonPassStepHandler& steps)
    : formula(data.badgeEarningFormula), stored(stored), steps(steps) {}

int SeasonPassBadgeEarningManager::GetAvailableToEarnBadgesCount() const {
    const std::optional<SeasonPassLevel> current = SeasonPassLevel::Current();
    return current ? WorthOf(*current) : 0;
}

// Data without any condition give no badges.
int SeasonPassBadgeEarningManager::WorthOf(const SeasonPassLevel& played) const {
    const auto& table = formula.levelDifficultyConditions;
    if (table.empty()) return 0;
    auto entry = std::ranges::find(table, played.difficulty, &LevelDifficultyCondition::levelDifficulty);
    if (entry == table.end()) {
        DebugPro::LogError<SeasonPassLiveopsLogTag>(
            fmt::format("Badge Earning Formula condition for level difficulty of {} not found in the definition",
                        NameOf(played.difficulty)));
        entry = table.begin();
    }
    const auto& conditions = entry->levelMinLoseConditions;
    if (conditions.empty()) return 0;

    const int lost = stored.LossesOf(played.number).Get();
    const auto least = [](const LevelMinLoseCondition& one) { return one.minLoseCount; };
    Ptr<const LevelMinLoseCondition> applied;
    for (const LevelMinLoseCondition& one : conditions)
        if (one.minLoseCount <= lost && (!applied || one.minLoseCount > applied->minLoseCount)) applied = one;
    if (applied) return applied->earnableBadgesCount;
    DebugPro::LogError<SeasonPassLiveopsLogTag>(
        fmt::format("Badge Earning Formula condition for Level Lose Count of {} and level difficulty of {} not found",
                    lost, NameOf(played.difficulty)));
    return std::ranges::min_element(conditions, {}, least)->earnableBadgesCount;
}

// Each level that is begun counts as lost until it is won.
void SeasonPassBadgeEarningManager::OnFirstMove() {
    losses.reset();
    atStake = earnedByWin = 0;
    const std::optional<SeasonPassLevel> current = SeasonPassLevel::Current();
    if (!current) return;
    atStake = WorthOf(*current);
    losses = stored.LossesOf(current->number);
    losses->Set(losses->Get() + 1);
}

void SeasonPassBadgeEarningManager::OnWin() {
    if (!losses) return;
    ServiceLocator::Find<KeyValueStore>().Together([this] {
        losses->Set(losses->Get() - 1);
        earnedByWin = StoreGain(atStake);
    });
    losses.reset();
    TellGain(earnedByWin);
}

// A total that is above the maximum, as one from another device may be, stays as it is.
int SeasonPassBadgeEarningManager::StoreGain(int badgesCount) const {
    const int earned = EarnedBadgesCount();
    const int gain = std::max(std::min(badgesCount, steps.MaximumEarningBadgesCount() - earned), 0);
    if (gain > 0) stored.earnedBadges.Set(earned + gain);
    return gain;
}

void SeasonPassBadgeEarningManager::TellGain(int gain) {
    steps.UpdateSteps();
    ServiceLocator::Find<EventManager>().Propagate(SeasonPassBadgeEarnedGameEvent(gain), this);
}

void SeasonPassBadgeEarningManager::IncreaseEarnedBadgesCount(int badgesCount) { TellGain(StoreGain(badgesCount)); }

void SeasonPassBadgeEarningManager::Debug_SetEarnedBadgesCount(int count) {
    stored.earnedBadges.Set(std::min(count, steps.MaximumEarningBadgesCount()));
    steps.UpdateSteps();
}

void SeasonPassBadgeEarningManager::Debug_SetLoseCount(int count) const {
    if (const std::optional<SeasonPassLevel> current = SeasonPassLevel::Current())
        stored.LossesOf(current->number).Set(count);
}

}  // namespace SeasonPass
