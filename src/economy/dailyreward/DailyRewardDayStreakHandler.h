#pragma once

#include "foundation/base/PersistentTypes.h"

// Counts the calendar days on which the player has come, by the server's clock in the device's time zone.
class DailyRewardDayStreakHandler {
  public:
    int ContinuouslyLoginDayNumber() const { return continuouslyLoginDayNumber.Get(); }  // without a missed one
    int TotalLoginDayNumber() const { return totalLoginDayNumber.Get(); }

    bool IsADayPassed() const;  // since the last one that was counted
    void CountDay() const;

    void Debug_PassOneDay() const;
    void Debug_Restart() const;

  private:
    DateTime Now() const;

    PersistentInt continuouslyLoginDayNumber{"DailyReward_ContinuouslyLoginDayNumber"};
    PersistentInt totalLoginDayNumber{"DailyReward_TotalLoginDayNumber"};
    PersistantDateTime lastLoginDate{"DailyReward_LastLoginDate"};
    PersistantDateTime setBackOn{"DailyReward_SetBackOn"};      // when the clock was first seen far before that
    PersistentLong clockIsBehind{"DailyReward_ClockIsBehind"};  // the device's, so many seconds on the last day
};
