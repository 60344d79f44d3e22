#pragma once

#include "social/client/NeighborhoodChallengePorts.h"

class NeighborhoodChallengeManager;

// The way into the lobby: finds the running challenge, and registers the player for it.
class NCLobbyEnteringController : public virtual Living {
  public:
    NCLobbyEnteringController(NeighborhoodChallengeManager& manager, NCLobbyEnteringPort& port);

    void EnterLobby();

  private:
    void AskForChallenges();
    void OnChallenges(const std::vector<ChallengeData>& challenges);
    void OnPlayerChallenges(const PlayerRelevantChallengesResult& own);
    void OnRegistered(const std::string& name);

    NeighborhoodChallengeManager& manager;
    NCLobbyEnteringPort& port;
    const Delegate<const NCFailureResult&> fail{port, &NCLobbyEnteringPort::HandleError};
};
