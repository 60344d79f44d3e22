/*
 * Gives a mission its title and keeps its stored state in step with its progress and the lock on
 * its stage.
 */
#include "liveops/events/minimission/MiniMission.h"

#include "shell/framework/Localization.h"

namespace MiniMissions {

MiniMission::MiniMission(const Parameters& parameters)
    : definition(parameters.definition),
      place(parameters.place),
      progress(parameters.stored.ProgressOf(place.stage, place.mission)),
      state(parameters.stored.StateOf(place.stage, place.mission)) {}

std::string MiniMission::Title() const { return Localized("MiniMission/Mission/" + Term(), Target()); }

bool MiniMission::Refresh(bool isLocked) {
    using enum MiniMissionState;
    const MiniMissionState now = isLocked ? Locked : IsCompleted() ? Claimable : Start;
    // A claimed mission is left alone, and an unchanged one gives false, so true marks just the
    // step to Claimable.
    if (IsClaimed() || State() == now) return false;
    state.Set(static_cast<int>(now));
    return now == Claimable;
}

}  // namespace MiniMissions
