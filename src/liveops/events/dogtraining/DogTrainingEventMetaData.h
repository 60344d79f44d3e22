#pragma once

#include "board/model/DifficultyLevel.h"
#include "economy/SelectableReward.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace DogTraining {

struct JoinConditionsData {
    int minLevel = 0;  // counted from 1, as players do

    void Describe(Fields& field);
};

struct StageConfig {
    RewardList Rewards() const;
    void Describe(Fields& field);

    int neededWinsCount = 0;  // in a row
    DifficultyLevel levelsDifficulty{};
    int progressBarGapAmountForShowingWinsCount = 0;  // how many wins apart the numbers on the lobby's bar are; 0: none
    std::vector<SelectableReward> rewards;
};

struct DogTrainingEventMetaData : BrisquelEventMetaData {
    bool InternalCanJoin() const override;
    void Describe(Fields& field) override;

    JoinConditionsData joinConditions;
    std::vector<StageConfig> stagesConfigs;  // in their order
};

}  // namespace DogTraining
