#pragma once

#include "foundation/base/EventManager.h"

// The competition on special levels, which are paid for with tickets.
class NeighborhoodChallengeManager : public virtual Service {
  public:
    virtual bool IsEnabled() const = 0;
    virtual bool IsUnlocked() const = 0;
    virtual int TicketCount() const = 0;
    virtual void EnterLobby() = 0;  // where its level is chosen
};

struct NeighborhoodChallengeUnlockedEvent : GameEvent {};
