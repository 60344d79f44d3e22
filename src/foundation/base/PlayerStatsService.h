#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "foundation/base/ServiceLocator.h"
#include "kit/DateTime.h"
#include "kit/Ordered.h"

// One start of the game, and what was counted in it.
struct PlaySession {
    int number = 0;  // from 1
    DateTime date;
    OrderedMap<std::string, int> intStats;
};

// Counts play sessions, and sums in each. A session that is never saved gives its number to the next.
class PlayerStatsService : public virtual Service {
  public:
    int CurrentSessionNumber() const;
    void OpenNewSession();
    void RecordAdditiveStat(std::string_view statKey, int addAmount);
    void SaveCurrentSession();

    // Over the saved sessions, both ends included; -1 for a range that is none.
    int GetTotalStat(std::string_view statKey, int fromSession, int toSession) const;

  private:
    std::optional<PlaySession> currentSession;
};
