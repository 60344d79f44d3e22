#include "ui/menu/NeighborhoodChallengeEntrance.h"

#include "shell/framework/GameManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/popups/Popup_TouchDisabler.h"

void TryToEnterNeighborhoodChallenge() {
    const NeighborhoodChallengeManager& challenge = Challenge();
    if (challenge.IsUnlocked())
        challenge.EnterLobby();
    else
        GameManager::Instance()->OpenPopup<Popup_NeighborhoodChallengeNotAvailable>();
}
