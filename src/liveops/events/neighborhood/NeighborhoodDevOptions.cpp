/*
 * Adds developer options for the running neighbourhood event: one opens its intro at once, the
 * other forgets that the intro was shown. Both reach the event's controller through WithRunning.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/neighborhood/NeighborhoodEventController.h"

namespace Neighborhood {

namespace {

using Event = NeighborhoodEventController;

void ShowIntro() {
    WithRunning<Event>([](Event& event) { event.Open(); });
}

void ClearData() {
    // Clears just the flag that the controller's Intro checks to appear once.
    WithRunning<Event>([](const Event& event) { PersistentBool(event.Stored().introShownKey).Set(false); });
}

class NeighborhoodDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Neighborhood", 23);
        option("Force Showing Intro", ShowIntro).Closes();
        option("Clear Data", ClearData).Closes();
    }
};

const Named<NeighborhoodDevOptions, DevelopmentOptionsDefinition> named("NeighborhoodDevOptions");

}  // namespace

}  // namespace Neighborhood
