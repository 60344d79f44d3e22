/*
 * Leads the player into the lobby by a chain of steps, each started by the answer to the one
 * before: the name, the active challenges, the player's own challenges and, if none of those will
 * do, a registration. Failures go to the port's HandleError.
 */
#include "social/client/NCLobbyEnteringController.h"

#include "social/NeighborhoodChallengeManager.h"

NCLobbyEnteringController::NCLobbyEnteringController(NeighborhoodChallengeManager& manager, NCLobbyEnteringPort& port)
    : manager(manager), port(port) {
    manager.SetLobbyEntering({*this, &NCLobbyEnteringController::EnterLobby});
}

void NCLobbyEnteringController::EnterLobby() {
    manager.LevelSelector().InitializeSelection();
    port.EnsureName({*this, &NCLobbyEnteringController::AskForChallenges});
}

void NCLobbyEnteringController::AskForChallenges() {
    port.Wait();
    NCServer::AllChallenges(true, {*this, &NCLobbyEnteringController::OnChallenges}, fail);
}

void NCLobbyEnteringController::OnChallenges(const std::vector<ChallengeData>& challenges) {
    if (challenges.empty()) return fail({.kind = NCFailureResult::Kind::NoChallengeIsActiveForGame});
    // Must be set before the next request, as OnPlayerChallenges may register the player for the
    // front of this list.
    manager.SetActiveChallenges(challenges);
    NCServer::PlayerRelevantChallenges({*this, &NCLobbyEnteringController::OnPlayerChallenges}, fail);
}

void NCLobbyEnteringController::OnPlayerChallenges(const PlayerRelevantChallengesResult& own) {
    manager.SetNotClaimedChallengesNames(own.notClaimedChallengesName);
    const std::vector<std::string>& active = own.currentActiveChallengesName;
    // If the manager refuses the first name, the player is registered as if there were none.
    if (!active.empty() && manager.SetPlayerActiveChallenge(active.front())) return port.OpenLobby();
    NCServer::Register(manager.ActiveChallenges().front().name, {*this, &NCLobbyEnteringController::OnRegistered},
                       fail);
}

void NCLobbyEnteringController::OnRegistered(const std::string& name) {
    // A refusal here ends as an InternalServerError without a retry.
    if (manager.SetPlayerActiveChallenge(name))
        port.OpenLobby();
    else
        fail({});
}
