#pragma once

#include <algorithm>
#include <memory>

#include "liveops/events/common/missions/Mission.h"
#include "liveops/events/minimission/MiniMissionEventMetaData.h"
#include "liveops/events/minimission/MiniMissionsProfiler.h"

namespace MiniMissions {

enum class MiniMissionState {
    Locked = 0,  // its stage is still to come, but it already counts
    Start = 1,
    Claimable = 2,  // its target is reached
    Completed = 3,  // claimed
};

struct MiniMissionPlace {
    int stage = 0;
    int mission = 0;  // within the stage, as the server lists them
};

// A mission of a stage. It is worth points. The kinds of missions are in MiniMissionKinds.cpp.
class MiniMission : public Mission {
  public:
    struct Parameters {
        const MiniMissionDefinition& definition;
        MiniMissionPlace place;
        const MiniMissionsProfiler& stored;
    };
    explicit MiniMission(const Parameters& parameters);

    // Null for a kind that this game does not know.
    static std::unique_ptr<MiniMission> Create(const Parameters& parameters);
    static bool IsKnown(const MiniMissionDefinition& definition);

    const MiniMissionPlace& Place() const { return place; }
    int Points() const { return definition.points; }
    MiniMissionState State() const { return static_cast<MiniMissionState>(state.Get()); }

    int Target() const override { return std::max(definition.target, 1); }
    int Progress() const override { return std::min(progress.Get(), Target()); }
    bool IsClaimed() const override { return State() == MiniMissionState::Completed; }
    bool CanClaim() const override { return State() == MiniMissionState::Claimable; }
    std::string Title() const override;

    // Updates the state from the progress, and from whether the mission's stage is still locked. True if the mission
    // can be claimed from now on.
    bool Refresh(bool isLocked);

    // For developers: as if the player had done it.
    void Debug_FillProgress() { Add(Target()); }

  protected:
    void StoreProgress(int now) override { progress.Set(now); }
    void StoreClaimed() override { state.Set(static_cast<int>(MiniMissionState::Completed)); }
    virtual std::string Term() const = 0;  // of its title, after "MiniMission/Mission/"

    const MiniMissionDefinition& definition;

  private:
    const MiniMissionPlace place;
    const PersistentInt progress;
    const PersistentInt state;
};

}  // namespace MiniMissions
