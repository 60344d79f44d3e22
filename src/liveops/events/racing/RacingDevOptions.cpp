/*
 * Adds developer commands that win or lose the current stage, in one group for each type of race.
 * The template makes a separate class per type, and the registrations below name them.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "kit/EnumNames.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/racing/RacingEventController.h"

namespace Racing {

namespace {

template <RacingType Type>
class RacingDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group(NameOf(Type), 42);
        option("WinStage", [] { Run(&RacingStageHandler::Debug_Win); });
        option("LoseStage", [] { Run(&RacingStageHandler::Debug_Lose); });
    }
    // Taking the command as a member pointer lets both options share the lookup and the check of
    // the type.
    static void Run(void (RacingStageHandler::*command)()) {
        WithRunning<RacingEventController>([command](RacingEventController& race) {
            // All types share one controller class, so without this check the boats' command would
            // also act on a running karting race.
            if (race.rules.type == Type) (race.stages.*command)();
        });
    }
};

const Named<RacingDevOptions<RacingType::BoatRace>, DevelopmentOptionsDefinition> boatsOptions("BoatRaceDevOptions");
const Named<RacingDevOptions<RacingType::KartingRace>, DevelopmentOptionsDefinition> kartsOptions(
    "KartingRaceDevOptions");
const Named<RacingDevOptions<RacingType::SpaceMission>, DevelopmentOptionsDefinition> rocketsOptions(
    "SpaceMissionRaceDevOptions");

}  // namespace

}  // namespace Racing
