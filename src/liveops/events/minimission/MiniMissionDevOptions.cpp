/*
 * Adds a developer option to each of the two mini mission events that fills one mission's
 * progress.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/minimission/MiniMissionEventController.h"

namespace MiniMissions {

namespace {

template <class Controller, int Priority>
class MiniMissionDevOptions : public DevelopmentOptionsDefinition {
    // The index starts at 0 and runs on through the stages: with three missions in the first
    // stage, 3 is the first mission of the second.
    static void Fill(int missionIndex) {
        WithRunning<Controller>([missionIndex](Controller& event) { event.Debug_FillMission(missionIndex); });
    }
    void Describe(DevOptions& option) override {
        option.Group(Controller::GeneralName, Priority);
        option("Fill Mission", Fill, "missionIndex");
    }
};

const Named<MiniMissionDevOptions<InspectorEventController, 42>, DevelopmentOptionsDefinition> inspectorOptions(
    "InspectorDevOptions");
const Named<MiniMissionDevOptions<CapsuleEventController, 43>, DevelopmentOptionsDefinition> capsuleOptions(
    "CapsuleDevOptions");

}  // namespace

}  // namespace MiniMissions
