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
    float racingAllowedHoursWithoutWin = 0;       // then opponents reach the goal; 0: they need not
};

// --- Whom he races against

// A time-based plan says how many steps an opponent has from that minute on. The first point of a player-based one says
// which part of the player's steps he makes until then, and the others what he adds from there on.
enum class PlanType { TimeBased = 0, PlayerBased = 1 };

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
// He follows one of the plans with these numbers.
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

    Ptr<const RacingBotProgressPlanData> FindPlan(int number) const;  // none without a point
    const std::vector<RacingBotData>& BotsOf(int stage) const;
    // Throws when it cannot be raced by: when a stage has no goal, one of its winners no prize, or an opponent no plan.
    void Check(int winners) const;
    void Describe(Fields& field) override;

    LanguageBasedString racingTitle;
    std::vector<RacingStageData> racingStages;
    std::vector<RacingBotProgressPlanData> racingBotPlanConfigs;
    std::vector<StageBotConfig> stageBotConfigs;  // by stage
};

}  // namespace Racing
