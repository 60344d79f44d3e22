#pragma once

#include <cstdint>

#include "ui/menu/MenuTask.h"

// Lives without end for a while, for a player who has been away for a day. It must be made before a server's answer
// renews the time at which he was last seen.
class LongAbsenceGift : public Living {
  public:
    LongAbsenceGift();

  private:
    bool IsDue() const;
    void Give(MenuTurn turn);

    std::int64_t lastSeen;  // by the server's clock; 0 when it is not known or he has got the gift
    MenuTask task;
};
