#pragma once

#include "foundation/base/PersistentTypes.h"

// Counts the calendar days on which the player has come, by the server's clock in the device's time zone.
class DailyRewardDayStreakHandler {
  public:
    int ContinuouslyLoginDayNumber() const { return continuouslyLoginDayNumber.Get(); }  // days in a row
    int TotalLoginDayNumber() const { return totalLoginDayNumber.Get(); }

    bool IsADayPassed() const;  // since the last counted day
    void CountDay() const;

    void Debug_PassOneDay() const;
    void Debug_Restart() const;

  private:
    DateTime Now() const;

    PersistentInt continuouslyLoginDayNumber{"DailyReward_ContinuouslyLoginDayNumber"};
    PersistentInt totalLoginDayNumber{"DailyReward_TotalLoginDayNumber"};
    PersistantDateTime lastLoginDate{"DailyReward_LastLoginDate"};
    PersistantDateTime setBackOn{"DailyReward_SetBackOn"};  // when the clock was first seen far before that date
    // By how many seconds the device's clock was behind on the last counted day.
    PersistentLong clockIsBehind{"DailyReward_ClockIsBehind"};
};
