/*
 * Owns the objects that make up the challenge and wires them to each other. Members are built in
 * the order of their declaration and destroyed in reverse, so the manager must stay first, and
 * each port must stay above the controller that is constructed with it.
 */
#pragma once

#include "foundation/base/Provided.h"
#include "social/client/NCInsideLobbyController.h"
#include "social/client/NCLevelScoringController.h"
#include "social/client/NCLobbyEnteringController.h"
#include "social/view/challenge/NCPresentationPorts.h"
#include "social/view/challenge/NeighborhoodChallengeActivationPolicy.h"
#include "social/view/challenge/NeighborhoodChallengeTutorialManager.h"

// The neighbours' challenge. The services for levels, maps and the player must exist before.
struct NeighborhoodChallengeServices {
    NeighborhoodChallengeServices();

    Provided<NeighborhoodChallengeManager> manager;
    LobbyEnteringPortImp enteringPort;
    NCLobbyEnteringController entering{*manager, enteringPort};
    Provided<NCInsideLobbyController> insideLobby{*manager};
    LevelScoringPortImp scoringPort;
    Provided<NCLevelScoringController> scoring{*manager, scoringPort};
    Provided<NeighborhoodChallengeTutorialManager> tutorials;
    NeighborhoodChallengeActivationPolicy activation{*manager};
};
