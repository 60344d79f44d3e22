#pragma once

#include "foundation/base/EventManager.h"
#include "kit/Ptr.h"
#include "social/RegenerativeValue.h"

class BoardConfig;

// The competition on special levels, which are paid for with tickets.
class NeighborhoodChallengeManager : public virtual Service {
  public:
    virtual bool IsEnabled() const = 0;
    virtual bool IsUnlocked() const = 0;
    virtual int TicketCount() const = 0;
    virtual Ptr<RegenerativeValue> Ticket() const { return nullptr; }        // none while it is closed
    virtual void EnterLobby() = 0;                                           // where its level is chosen
    virtual Ptr<const BoardConfig> CurrentLevel() const { return nullptr; }  // while the player is there or plays it
};

struct NeighborhoodChallengeUnlockedEvent : GameEvent {};
// Tickets were bought.
struct NCTicketBuyEvent : GameEvent {};
