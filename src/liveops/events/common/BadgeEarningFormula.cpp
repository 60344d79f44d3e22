#include "liveops/events/common/BadgeEarningFormula.h"

#include <algorithm>
#include <fmt/format.h>

#include "economy/Counts.h"
#include "kit/Ptr.h"
#include "kit/ValueType.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "liveops/events/common/OrdinaryLevel.h"

int BadgeEarningFormula::MultiplierAfter(int winsInARow) const {
    if (streakMultiplier.empty()) return 1;
    return streakMultiplier[std::clamp(winsInARow, 0, int(streakMultiplier.size()) - 1)];
}

int BadgeEarningFormula::BadgesFor(const OrdinaryLevel& level, int losses, int winsInARow) const {
    const bool isChallenge = level.isChallenge && hasChallengeDifficulty;
    const auto difficulty = isChallenge ? EarningDifficulty::Challenge : EarningDifficulty(level.difficulty);
    const auto& table = levelDifficultyConditions;
    if (table.empty()) return 0;
    auto entry = std::ranges::find(table, difficulty, &LevelDifficultyCondition::levelDifficulty);
    if (entry == table.end()) {
        // Data with a difficulty for challenges may leave out others, which is no error.
        if (!hasChallengeDifficulty)
            DebugPro::LogError<LiveOpsLogTag>(
                fmt::format("Badge Earning Formula condition for level difficulty of {} not found in the definition",
                            NameOf(difficulty)));
        entry = table.begin();
    }
    const auto& conditions = entry->levelMinLoseConditions;
    if (conditions.empty()) return 0;

    Ptr<const LevelMinLoseCondition> applied;
    for (const LevelMinLoseCondition& one : conditions)
        if (one.minLoseCount <= losses && (!applied || one.minLoseCount > applied->minLoseCount)) applied = one;
    if (applied)  // never below 0
        return std::max(AddClamped(0, std::int64_t{applied->earnableBadgesCount} * MultiplierAfter(winsInARow)), 0);
    DebugPro::LogError<LiveOpsLogTag>(
        fmt::format("Badge Earning Formula condition for Level Lose Count of {} and level difficulty of {} not found",
                    losses, NameOf(difficulty)));
    const auto lowest = std::ranges::min_element(conditions, {}, &LevelMinLoseCondition::minLoseCount);
    return std::max(lowest->earnableBadgesCount, 0);
}

void LevelMinLoseCondition::Describe(Fields& field) {
    field("minLoseCount", minLoseCount);
    field("earnableBadgesCount", earnableBadgesCount);
}

void LevelDifficultyCondition::Describe(Fields& field) {
    field("levelDifficulty", levelDifficulty);
    field("levelMinLoseConditions", levelMinLoseConditions);
}

void BadgeEarningFormula::Describe(Fields& field) {
    field("streakMultiplier", streakMultiplier);
    field("levelDifficultyConditions", levelDifficultyConditions);
}
