#pragma once

#include "economy/SelectableReward.h"
#include "foundation/base/LanguageBasedValue.h"
#include "kit/Ptr.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace Racing {

// --- What the player races for

struct RacingStageRewardsData {
    SelectableRewardBundle freeRewardBundle;

    void Describe(Fields& field);
};
struct RacingStageData {
    int Goal() const { return neededBadgeCount > 0 ? neededBadgeCount : neededWinsCount; }
    void Describe(Fields& field);

    int neededBadgeCount = 0;
    int neededWinsCount = 0;
    std::vector<RacingStageRewardsData> rewards;  // by place
    float racingAllowedHoursWithoutWin = 0;       // after that, opponents reach the goal in any case; 0: never
};

// --- The opponents

// In a time-based plan, each point says how many steps an opponent has from that minute on. In a player-based plan, the
// opponent follows the player up to the minute of the first point, and makes the part of the player's steps that it
// names. The other points say what he adds after that.
enum class PlanType { TimeBased = 0, PlayerBased = 1 };
constexpr bool MayGrow(PlanType) { return true; }  // others go by time

struct RacingBotProgressData {
    float winsFactorBasedOnTime = 0;
    float passedTimeMinutes = 0;

    void Describe(Fields& field);
};
struct RacingBotProgressPlanData {
    PlanType type = PlanType::TimeBased;
    int planNumber = 0;
    std::vector<RacingBotProgressData> data;

    void Describe(Fields& field);
};
// An opponent, who follows one of the plans with these numbers.
struct RacingBotData {
    int planNumberMin = 0;
    int planNumberMax = 0;

    void Describe(Fields& field);
};

struct RacingEventMetaData : BrisquelEventMetaData {
    struct StageBotConfig {
        std::vector<RacingBotData> botConfigs;

        void Describe(Fields& field);
    };

    Ptr<const RacingBotProgressPlanData> FindPlan(int number) const;  // null also for a plan without points
    const std::vector<RacingBotData>& BotsOf(int stage) const;
    // Throws if the data are unsound: if a stage has no goal, a winner no prize, or an opponent no plan.
    void Check(int winners) const;
    void Describe(Fields& field) override;

    LanguageBasedString racingTitle;
    std::vector<RacingStageData> racingStages;
    std::vector<RacingBotProgressPlanData> racingBotPlanConfigs;
    std::vector<StageBotConfig> stageBotConfigs;  // by stage
};

}  // namespace Racing
