#pragma once

#include <fmt/format.h>

#include "foundation/base/PersistentTypes.h"
#include "liveops/core/BrisquelEventMetaData.h"

namespace MiniMissions {

// What is stored for an event, under its look's name and its id. Stages, missions and rewards are counted from 0.
struct MiniMissionsProfiler {
    MiniMissionsProfiler(std::string_view generalName, const BrisquelEventMetaData& data)
        : key(fmt::format("{}_{}", generalName, data.GetId())),
          isTutorialShown(fmt::format("{}_MiniMission_IsTutorialShown", generalName)) {}

    PersistentInt ProgressOf(int stage, int mission) const {
        return PersistentInt(Of(stage, mission) + "_Current_Progress");
    }
    PersistentInt StateOf(int stage, int mission) const { return PersistentInt(Of(stage, mission) + "_State"); }
    // What the player last saw of it.
    PersistentInt LastShownProgressOf(int stage, int mission) const {
        return PersistentInt(fmt::format("{}_MainPopup_Stage_{}_Mission_{}_LastShownProgress", key, stage, mission));
    }
    PersistentBool IsRewardClaimed(int reward) const {
        return PersistentBool(fmt::format("{}_Rewards_Reward_{}_Is_Claimed", key, reward));
    }

    const std::string key;
    const PersistentInt currentStage{key + "_Missions_Current_Stage_Index"};
    const PersistentBool isUnseenClaimableMission{key + "_Notifier"};
    const PersistentBool isTutorialShown;  // in any event of this look

  private:
    std::string Of(int stage, int mission) const {
        return fmt::format("{}_Missions_Stage_{}_Mission_{}", key, stage, mission);
    }
};

}  // namespace MiniMissions
