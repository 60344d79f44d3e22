/*
 * A challenge that reports itself as disabled and locked, has no tickets and does nothing on
 * entering the lobby.
 */
#pragma once

#include "social/NeighborhoodChallengeManager.h"

// Switched off.
class NeighborhoodChallengeManagerStandIn : public NeighborhoodChallengeManager {
  public:
    bool IsEnabled() const override { return false; }
    bool IsUnlocked() const override { return false; }
    int TicketCount() const override { return 0; }
    void EnterLobby() override {}
};
