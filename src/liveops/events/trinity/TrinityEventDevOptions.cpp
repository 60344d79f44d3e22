/*
 * Adds developer options that play the running event's stories without a purchase. Both end in
 * Preview, which passes an empty callback, so the controller's count of played stories does not
 * move.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/trinity/TrinityEventController.h"
#include "ui/rewards/RewardScenarioPlayer.h"

namespace Trinity {

namespace {

void Preview(const ResourceScenarioConfig& story) {
    if (!story.resourcePath.empty()) ServiceLocator::Find<MapScenarios>().PlayScenario(story, {}, false);
}

void PreviewIntroScenario() {
    WithRunning<TrinityEventController>(
        [](const TrinityEventController& event) { Preview(event.Data().introScenario); });
}

void PreviewScenario(int stepIndex, int isConvertedUser) {
    WithRunning<TrinityEventController>([=](const TrinityEventController& event) {
        // Only 1 selects the converted steps; any other number selects the others, whichever group
        // the player is in.
        const TrinityEventMetaData::Steps& steps = event.Data().StepsFor(isConvertedUser == 1);
        // The index is typed by hand and starts at 0; one outside the list does nothing.
        if (stepIndex >= 0 && stepIndex < std::ssize(steps)) Preview(steps[stepIndex].stepScenario);
    });
}

class TrinityEventDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Trinity", 36);
        option("Preview Intro Scenario", PreviewIntroScenario).Closes();
        option("Force Play Step Scenario", PreviewScenario, "stepIndex", "isConvertedUser").Closes();
    }
};

const Named<TrinityEventDevOptions, DevelopmentOptionsDefinition> named("TrinityEventDevOptions");

}  // namespace

}  // namespace Trinity
