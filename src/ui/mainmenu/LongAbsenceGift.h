#pragma once

#include <cstdint>

#include "foundation/base/PersistentTypes.h"
#include "ui/menu/MenuTask.h"

// Lives without end for a while, for a player who has been away for a day. It must be made before a server's answer
// renews the time of the last run.
class LongAbsenceGift : public Living {
  public:
    LongAbsenceGift();

  private:
    bool WasAway() const;
    bool IsDue() const;
    void Give(MenuTurn turn);

    // By the server's clock; 0 when he has got the gift. It stays until then, over as many runs as that takes.
    const PersistentLong lastSeen{"LongAbsenceGift_LastSeen"};
    MenuTask task;
};
