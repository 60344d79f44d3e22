#pragma once

#include <string>
#include <vector>

#include "economy/SelectableReward.h"
#include "foundation/platform/ResourceAssets.h"
#include "map/story/ScenarioConfig.h"

// Something that the player restores for his stars. Tasks are named by their ids, which grow along the story.
struct TaskConfig {
    int id = 0;
    ResourceSpriteAsset iconSpriteResource;
    std::string taskString;           // for analytics
    std::string taskLocalizedString;  // the term of its name
    int requiremnetStars = 0;
    ResourceScenarioConfig preScenarioConfig;   // introduces it, right after a task that it requires
    ResourceScenarioConfig postScenarioConfig;  // plays when it is done
    std::vector<int> requirementTasks;

    std::string GetLocalizedTaskName() const;
    void Describe(Fields& field);
};

struct DayGiftData {
    int task = 0;  // whoever does it is given this
    float infiniteLifeRewardFactor = 0;
    std::vector<SelectableReward> rewards;

    RewardList GetRewards() const;
    void Describe(Fields& field);
};

// A day of the story: its tasks, down from the last one to that of the day before.
struct DayConfig {
    std::vector<TaskConfig> tasks;
    int lastTask = 0;
    std::vector<DayGiftData> giftsData;

    void Describe(Fields& field);
};
