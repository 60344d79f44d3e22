#include "ui/menu/NeighborhoodChallengeEntrance.h"

#include "kit/Type.h"
#include "shell/framework/GameManager.h"
#include "social/NeighborhoodChallengeManager.h"

const Named<Popup_NeighborhoodChallengeNotAvailable, GameState> named("Popup_NeighborhoodChallengeNotAvailable");

void TryToEnterNeighborhoodChallenge() {
    const NeighborhoodChallengeManager& challenge = Challenge();
    if (challenge.IsUnlocked())
        challenge.EnterLobby();
    else
        GameManager::Instance()->OpenPopup<Popup_NeighborhoodChallengeNotAvailable>();
}
