#pragma once

#include <vector>

#include "foundation/base/Authored.h"
#include "foundation/base/Hears.h"
#include "social/NeighborhoodChallengeManager.h"
#include "ui/popups/Popup_TouchDisabler.h"

struct NeighborhoodChallengeTutorialSettings {
    std::vector<int> tutorialSequence;
    float startDelay = 0;  // seconds
    float stepDelay = 0;

    void Describe(Fields& field);
};

// Explains the lobby, one tutorial after the other, when the player sees it for the first time.
class NeighborhoodChallengeTutorialManager : public virtual Service {
  public:
    void Replay();
    const std::vector<int>& GetTutorialSequence() const { return settings.tutorialSequence; }

  private:
    void OnLobbyOpened();
    void BlockTouches();
    void StartTutorialStep(std::size_t step);

    const NeighborhoodChallengeTutorialSettings settings = Authored<NeighborhoodChallengeTutorialSettings>();
    bool isLobbyKnown = false;  // in this run
    Ref<Popup_TouchDisabler> touchDisabler;
    Hears<NeighborhoodChallengeLobbyOpenedEvent> lobbyOpened{*this,
                                                             &NeighborhoodChallengeTutorialManager::OnLobbyOpened};
};
