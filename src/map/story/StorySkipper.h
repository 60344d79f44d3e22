#pragma once

#include <functional>

#include "foundation/base/EventManager.h"
#include "map/SkipScenarioController.h"
#include "map/story/DayConfig.h"

struct SkipScenarioSettings {
    int requirePassedLevel = 20;
    int requireStackedStar = 5;
    int skipOfferInterval = 10;  // levels until the next offer after a refusal

    void Describe(Fields& field);
};

// Does tasks for the player's stars without playing their stories. Tasks that are done together are one write.
class StorySkipper : public SkipScenarioController {
  public:
    StorySkipper();

    bool IsProperTimeToSkipScenario() const override;
    void SkipScenarioWithStackedStars(Delegate<> onMapReload) override;
    void RejectSkipOffer() override;

    // Does all tasks of the day but the last one, and returns the gifts that came with them.
    RewardList SkipScenariosOfTasksRange(Delegate<> onMapReload);

  private:
    // Called for each task, with the day that it belongs to.
    using OnTaskDone = std::function<void(const TaskConfig&, int day)>;
    static void SkipScenarios(
        const std::function<bool(const TaskConfig&)>& shouldProcessTask, bool stopWhenStarsDepleted,
        const OnTaskDone& onDone = [](const TaskConfig&, int) {});

    const SkipScenarioSettings settings;
};
