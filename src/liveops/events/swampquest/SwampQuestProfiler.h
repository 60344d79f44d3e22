#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/swampquest/SwampQuestEventMetaData.h"

namespace SwampQuest {

// What the lobby has to show when it opens next.
enum class SwampQuestOpenLobbyState { None = 0, Normal = 1, AfterStepWin = 2, Completed = 3, FinalLose = 4 };

// What is stored for a quest, under its id, besides the competition.
struct SwampQuestProfiler {
    explicit SwampQuestProfiler(const SwampQuestEventMetaData& data) : key("SwampQuest_" + data.GetId()) {}

    SwampQuestOpenLobbyState PendingState() const { return SwampQuestOpenLobbyState(pendingOpenReason.Get()); }
    StoredValue ToPending(SwampQuestOpenLobbyState state) const { return pendingOpenReason.To(int(state)); }

    const std::string key;
    const PersistentBool isGameActive{key + "_Is_Swamp_Game_Active"};  // won levels count
    const PersistentInt winStreakCount{key + "_Win_Streak_Count"};
    const PersistentBool isIntroShown{key + "_SwampQuest_Is_Intro_Shown"};
    const PersistentBool isPrizeGiven{key + "_Is_Prize_Given"};  // the player is done with the event

  private:
    const PersistentInt pendingOpenReason{key + "_Lobby_Pending_Open_Reason"};
};

}  // namespace SwampQuest
