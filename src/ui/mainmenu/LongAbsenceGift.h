#pragma once

#include <cstdint>

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

// Gives infinite lives for a while to a player who has been away for a day. It must be created before the server's
// answer replaces the time of the last run.
class LongAbsenceGift : public Living {
  public:
    LongAbsenceGift();

  private:
    bool WasAway() const;
    bool IsDue() const;
    void Give(MenuTurn turn);

    // By the server's clock, or 0 once the player has got the gift. If he was away, it does not change until then, even
    // over several runs, unless he is too new for the gift.
    const PersistentLong lastSeen{"LongAbsenceGift_LastSeen"};
    MenuTask task;
};
