#pragma once

#include <functional>

#include "foundation/base/EventManager.h"
#include "map/SkipScenarioController.h"
#include "map/story/DayConfig.h"

struct SkipScenarioStartedEvent : GameEvent {};
struct SkipScenarioFinishedEvent : GameEvent {};

struct SkipScenarioSettings {
    int requirePassedLevel = 20;
    int requireStackedStar = 5;
    int skipOfferInterval = 10;  // levels after a refusal

    void Describe(Fields& field);
};

// Does tasks for the player's stars without playing their stories. Each is paid for, given its gift and done in one.
class StorySkipper : public SkipScenarioController {
  public:
    StorySkipper();

    bool IsProperTimeToSkipScenario() const override;
    void SkipScenarioWithStackedStars(Delegate<> onMapReload) override;
    void RejectSkipOffer() override;

    // All but the day's last task; gives back the gifts that came with them.
    RewardList SkipScenariosOfTasksRange(Delegate<> onMapReload);

  private:
    RewardList SkipScenarios(const std::function<bool(const TaskConfig&)>& shouldProcessTask);

    const SkipScenarioSettings settings;
};

// Pays for the task, does it and gives its gift, all in one write; gives back what its story plays, and the gift.
struct DoneTask {
    std::vector<ScenarioItem> story;
    RewardList gift;
};
DoneTask PayForTask(const TaskConfig& task);
