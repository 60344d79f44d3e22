/*
 * Adds a development option that takes the next step of the endless treasure without a payment.
 * The option hands over to the running event's controller, which gives the rewards and moves on by
 * one step.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DebugPro.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/endlesstreasure/EndlessTreasureEventController.h"
#include "liveops/events/endlesstreasure/Popup_EndlessTreasure.h"
#include "shell/framework/GameManager.h"

namespace EndlessTreasure {

namespace {

// An empty type that serves only as a template argument, to mark the log entries of this event.
struct EndlessTreasureLiveOpsLogTag : LogTag {};
const Named<EndlessTreasureLiveOpsLogTag, LogTag> namedTag(
    "Zoror3.LiveOps.EndlessTreasure.EndlessTreasureLiveOpsLogTag");

void BuyEndlessTreasureCurrentStep() {
    WithRunning<EndlessTreasureEventController>([](EndlessTreasureEventController& treasure) {
        // The step is taken only with the popup open, which the controller then refreshes.
        // Otherwise an error is logged and no progress is made.
        if (GameManager::Instance()->GetPopup<Popup_EndlessTreasure>())
            treasure.Debug_BuyCurrentStep();
        else
            DebugPro::LogError<EndlessTreasureLiveOpsLogTag>(
                "Can not buy Endless Step! The Popup needs to be opened first!");
    });
}

class EndlessTreasureDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Endless Treasure", 35);
        option("Buy Current Step", BuyEndlessTreasureCurrentStep);
    }
};

const Named<EndlessTreasureDevOptions, DevelopmentOptionsDefinition> named("EndlessTreasureDevOptions");

}  // namespace

}  // namespace EndlessTreasure
