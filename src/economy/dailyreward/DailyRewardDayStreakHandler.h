#pragma once

#include "foundation/base/PersistentTypes.h"

// Counts the calendar days on which the player has come, by the server's clock in the device's time zone.
class DailyRewardDayStreakHandler {
  public:
    int ContinuouslyLoginDayNumber() const { return continuouslyLoginDayNumber.Get(); }  // days in a row
    int TotalLoginDayNumber() const { return totalLoginDayNumber.Get(); }

    bool IsADayPassed() const;  // since the last counted day; also notes whether the clock was set back
    void CountDay() const;

    void Debug_PassOneDay() const;
    void Debug_Restart() const;

  private:
    DateTime Now() const;

    PersistentInt continuouslyLoginDayNumber{"DailyReward_ContinuouslyLoginDayNumber"};
    PersistentInt totalLoginDayNumber{"DailyReward_TotalLoginDayNumber"};
    PersistantDateTime lastLoginDate{"DailyReward_LastLoginDate"};
    // When the clock was first seen to be far behind the last login date: somebody has set it back.
    PersistantDateTime clockSetBackOn{"DailyReward_SetBackOn"};
    // By how many seconds the device's clock was behind on the last counted day.
    PersistentLong secondsBehind{"DailyReward_ClockIsBehind"};
};
