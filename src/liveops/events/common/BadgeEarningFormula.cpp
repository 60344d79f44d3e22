#include "liveops/events/common/BadgeEarningFormula.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Ptr.h"
#include "kit/ValueType.h"
#include "liveops/core/LiveOpsLogTag.h"

int BadgeEarningFormula::BadgesFor(DifficultyLevel difficulty, int losses) const {
    const auto& table = levelDifficultyConditions;
    if (table.empty()) return 0;
    auto entry = std::ranges::find(table, difficulty, &LevelDifficultyCondition::levelDifficulty);
    if (entry == table.end()) {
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
    if (applied) return applied->earnableBadgesCount;
    DebugPro::LogError<LiveOpsLogTag>(
        fmt::format("Badge Earning Formula condition for Level Lose Count of {} and level difficulty of {} not found",
                    losses, NameOf(difficulty)));
    return std::ranges::min_element(conditions, {}, &LevelMinLoseCondition::minLoseCount)->earnableBadgesCount;
}

void LevelMinLoseCondition::Describe(Fields& field) {
    field("minLoseCount", minLoseCount);
    field("earnableBadgesCount", earnableBadgesCount);
}

void LevelDifficultyCondition::Describe(Fields& field) {
    field("levelDifficulty", levelDifficulty);
    field("levelMinLoseConditions", levelMinLoseConditions);
}

void BadgeEarningFormula::Describe(Fields& field) { field("levelDifficultyConditions", levelDifficultyConditions); }
