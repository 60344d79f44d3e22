#include "liveops/events/minimission/MiniMission.h"

#include "shell/framework/Localization.h"

namespace MiniMissions {

MiniMission::MiniMission(const Made& made)
    : definition(made.definition),
      place(made.place),
      progress(made.stored.ProgressOf(place.stage, place.mission)),
      state(made.stored.StateOf(place.stage, place.mission)) {}

std::string MiniMission::Title() const { return Localized("MiniMission/Mission/" + Term(), Target()); }

bool MiniMission::Refresh(bool isLocked) {
    using enum MiniMissionState;
    const MiniMissionState now = isLocked ? Locked : IsCompleted() ? Claimable : Start;
    if (IsClaimed() || State() == now) return false;
    state.Set(static_cast<int>(now));
    return now == Claimable;
}

}  // namespace MiniMissions
