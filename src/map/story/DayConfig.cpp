/*
 * Ties the members of days, tasks and gifts to named data fields through their Describe methods.
 * GetRewards turns a gift into what the player receives. It combines the authored list with an
 * infinite life reward, whose length depends on a server value.
 */
#include "map/story/DayConfig.h"

#include "economy/RewardConversionUtility.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/Localization.h"

namespace {

struct InfiniteLifeOfDay {
    int endOfDay = 900;  // seconds
    void Describe(Fields& field) { field("endOfDay", endOfDay); }
};

}  // namespace

std::string TaskConfig::GetLocalizedTaskName() const { return Localized(taskLocalizedString); }

void TaskConfig::Describe(Fields& field) {
    field("id", id);
    field("iconSpriteResource", iconSpriteResource);
    field("taskString", taskString);
    field("taskLocalizedString", taskLocalizedString);
    field("requiremnetStars", requiremnetStars);
    field("preScenarioConfig", preScenarioConfig);
    field("postScenarioConfig", postScenarioConfig);
    field("requirementTasks", requirementTasks);
}

RewardList DayGiftData::GetRewards() const {
    RewardList given = RewardConversionUtility::GetRewards(rewards);
    const int endOfDay = ServerConfig::Block<InfiniteLifeOfDay>("infiniteLifeReward").endOfDay;
    // The cast drops the fraction, and a result of zero adds no reward. A factor of 0.5 with 900
    // seconds gives 450, and a factor of 0 gives none.
    if (const int duration = int(infiniteLifeRewardFactor * float(endOfDay)))
        given.push_back(SelectableReward{.reward = "InfiniteLifeReward", .count = duration}.GetReward());
    return given;
}

void DayGiftData::Describe(Fields& field) {
    field("task", task);
    field("infiniteLifeRewardFactor", infiniteLifeRewardFactor);
    field("rewards", rewards);
}

void DayConfig::Describe(Fields& field) {
    field("tasks", tasks);
    field("lastTask", lastTask);
    field("giftsData", giftsData);
}
