/*
 * Adds a group of developer options for each of the two collections. The options share one
 * template and act on the running event through its debug methods, so a change to those methods
 * affects both groups.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/collection/CandyLiveOpsEventController.h"
#include "liveops/events/collection/HerbariumEventController.h"

namespace Collection {

namespace {

// Ends the event until the server reports it again. Nothing is claimed.
template <class Event>
void Deactivate() {
    WithRunning<Event>([](const Event& event) {
        ServiceLocator::Find<BrisquelLiveOpsManager>().Debug_SetStage(event.Data(), EventLifeTimeStage::PreActivated);
    });
}

template <class Event>
void DescribeCollection(DevOptions& option, std::string_view setItems, std::string_view setStep) {
    // Swaps the event's stored values for a set opened with "_TestMode", so steps that are tried
    // out do not change the player's own progress. The release option goes back to that progress.
    option("Set Test Mode", [] { WithRunning<Event>([](Event& event) { event.Debug_SetActiveTestMode(); }); });
    option("Set Release Mode", [] { WithRunning<Event>([](Event& event) { event.Debug_SetActiveReleaseMode(); }); });
    option("Deactivate Event", Deactivate<Event>);
    // Outside test mode this only logs an error. With a count of 5, each won level that counts
    // brings 5 items, whatever was collected in it.
    option(
        setItems,
        [](int count) { WithRunning<Event>([count](Event& event) { event.Debug_SetNewCollectedBeadsCount(count); }); },
        "count");
    // Needs test mode, too. The range in the label is mere text: the controller checks the index
    // against the steps in the event's data.
    option(
        setStep, [](int step) { WithRunning<Event>([step](Event& event) { event.Debug_SetLastReachedStep(step); }); },
        "step index");
}

class HerbariumDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Herbarium", 18);
        DescribeCollection<HerbariumEventController>(option, "Set Collected Beads", "Set Current Step Index(0-13)");
    }
};
const Named<HerbariumDevOptions, DevelopmentOptionsDefinition> namedHerbarium("HerbariumDevOptions");

class CandyDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Candy", 19);
        DescribeCollection<CandyLiveOpsEventController>(option, "Set Collected Candy", "Set Current Step Index(0-14)");
    }
};
const Named<CandyDevOptions, DevelopmentOptionsDefinition> namedCandy("CandyDevOptions");

}  // namespace

}  // namespace Collection
