#pragma once

#include <string>
#include <vector>

#include "economy/SelectableReward.h"
#include "foundation/platform/ResourceAssets.h"
#include "map/story/ScenarioConfig.h"

// Something that the player restores for stars. Tasks are identified by their ids, which increase along the story.
struct TaskConfig {
    int id = 0;
    ResourceSpriteAsset iconSpriteResource;
    std::string taskString;           // for analytics
    std::string taskLocalizedString;  // the term of its name
    int requiremnetStars = 0;
    ResourceScenarioConfig preScenarioConfig;   // introduces the task, right after one that it requires
    ResourceScenarioConfig postScenarioConfig;  // plays when the task is done
    std::vector<int> requirementTasks;

    std::string GetLocalizedTaskName() const;
    void Describe(Fields& field);
};

struct DayGiftData {
    int task = 0;                        // the task that brings this gift
    float infiniteLifeRewardFactor = 0;  // times the duration that the server sets
    std::vector<SelectableReward> rewards;

    RewardList GetRewards() const;
    void Describe(Fields& field);
};

// A day of the story. Its tasks lead from the last task of the day before to its own last task.
struct DayConfig {
    std::vector<TaskConfig> tasks;
    int lastTask = 0;
    std::vector<DayGiftData> giftsData;

    void Describe(Fields& field);
};
