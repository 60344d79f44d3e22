#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "kit/DateTime.h"
#include "kit/Ordered.h"

// One start of the game, and what was counted in it.
struct PlaySession {
    int number = 0;  // counted from 1
    DateTime date;
    OrderedMap<std::string, int> intStats;
};

// Counts play sessions, and adds up statistics in each. If a session is never saved, the next one gets the same number.
class PlayerStatsService : public virtual Service {
  public:
    int CurrentSessionNumber() const;
    void OpenNewSession();
    void RecordAdditiveStat(std::string_view statKey, int addAmount);
    void SaveCurrentSession();

    // The sum over the saved sessions from the first to the last, both included; -1 if there is no such range.
    int GetTotalStat(std::string_view statKey, int fromSession, int toSession) const;

  private:
    std::optional<PlaySession> currentSession;
};
