#pragma once

#include <vector>

#include "foundation/base/Authored.h"
#include "ui/popups/Popup_TouchDisabler.h"

struct NeighborhoodChallengeTutorialSettings {
    std::vector<int> tutorialSequence;
    float startDelay = 0;  // seconds
    float stepDelay = 0;

    void Describe(Fields& field);
};

// Explains the lobby, one tutorial after the other, when the player sees a board in it for the first time.
class NeighborhoodChallengeTutorialManager : public virtual Service {
  public:
    void OnBoardShown();
    void Replay();
    const std::vector<int>& GetTutorialSequence() const { return settings.tutorialSequence; }

  private:
    void BlockTouches();
    void StartTutorialStep(std::size_t step);

    const NeighborhoodChallengeTutorialSettings settings = Authored<NeighborhoodChallengeTutorialSettings>();
    bool isBoardKnown = false;  // in this run
    Ref<Popup_TouchDisabler> touchDisabler;
};
