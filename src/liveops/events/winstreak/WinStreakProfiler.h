#pragma once

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/winstreak/WinStreakEventMetaData.h"

namespace WinStreak {

// What is stored for a win streak, under its id.
struct WinStreakProfiler {
    explicit WinStreakProfiler(const WinStreakEventMetaData& data) : key("Win_Streak_" + data.GetId()) {}

    const std::string key;
    const PersistentInt winsCount{key + "_Wins_Count"};  // in a row; 0 while a level is played
    const PersistentInt lastShownStepInHookIndex{key + "_Last_Shown_Step_In_Hook_Index"};  // -1 for none
};

}  // namespace WinStreak
