/*
 * Hangs at most one race hook on a level's information each time it opens. The state of the stages
 * picks the template, which is then created asynchronously and set up before it joins the
 * container.
 */
#include "liveops/events/racing/RacingHooksHandler.h"

#include "foundation/platform/BrisquelFetchableService.h"
#include "liveops/events/racing/RacingEventController.h"
#include "liveops/events/racing/RacingLevelInfoHooks.h"

namespace Racing {

std::string_view RacingHooksHandler::TemplateName() const {
    const RacingStageHandler& stages = race.stages;
    // The order is a ranking: a prize to claim hides the places, and a running stage hides the
    // invitation to start.
    if (stages.CheckAnyClaimableStage()) return "RacingLevelInfoClaimHook";
    if (stages.State() == StageState::StageStarted) return "RacingLevelInfoLeaderBoardHook";
    return stages.CanStart() ? "RacingLevelInfoStartHook" : "";
}

void RacingHooksHandler::OnLevelInfoOpened(const PopupLevelInfoOpenedEvent& opened) {
    const std::string_view templateName = TemplateName();
    if (templateName.empty()) return;
    HookContainer& hooks = opened.levelInfoPopup.LeftHookContainer();
    // This runs once the node exists, so it holds references to the race and the container and
    // nothing local to this method.
    const auto hang = [&race = race, &hooks](Node& node) {
        RacingLevelInfoHook& hook = *node.Find<RacingLevelInfoHook>();
        hook.Setup(race);
        hooks.AddHookItem(hook);
    };
    ServiceLocator::Find<BrisquelFetchableService>().InstantiateAsync(race.Look(templateName), hooks.GetNode(),
                                                                      {hooks, hang});
}

}  // namespace Racing
