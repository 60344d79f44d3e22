#pragma once

#include "liveops/events/common/PlaceKnown.h"
#include "liveops/events/contest/ContestEventMetaData.h"

namespace Contest {

// What is stored for a contest.
struct ContestProfiler {
    explicit ContestProfiler(const ContestEventMetaData& data)
        : key(std::string(data.Rules().name) + "_" + data.GetId()) {}

    bool HasBadges() const { return earnedBadges.Get() > 0 || isRanked.Get(); }
    // This phone knows of no badges, but the server may.
    bool MayHaveBadges(bool isOver) const { return !HasBadges() && !isPlaceKnown.When(isOver).Get(); }

    const std::string key;

    const PersistentInt earnedBadges{key + "_Pending_Badges_Count"};  // earned on this phone, also those that were sent
    const std::string syncedBadgesKey{key + "_Synced_Badges_Count"};
    const PersistentBool isRanked{key + "_Is_Badge_Synced_For_First_Time"};  // the server has counted badges
    const PlaceKnown isPlaceKnown{key + "_Is_Place_Known"};  // the server has told about badges from other phones
    const PersistentInt winsInARow{key + "_Win_Streak_Count"};

    const PersistentBool isIntroRewardGiven{key + "_Is_Intro_Reward_Given"};
    const PersistentInt claimedMilestones{key + "_Milestone_Index"};
    const PersistentBool isFinished{key + "_Is_Event_Already_Finished"};  // all is handed over, or he changed his team

    const PersistentString team{key + "_Team_Id"};                  // with which he plays a contest of teams
    const PersistentBool isOutOfTeam{key + "_Is_Out_Of_His_Team"};  // which may take him back

    const std::string isActivationSentKey{key + "_IS_EVENT_ACTIVATION_ANALYTICS_SENT"};
};

}  // namespace Contest
