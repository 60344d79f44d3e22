#pragma once

#include "foundation/base/ServiceLocator.h"
#include "ui/tutorial/ExternalTutorialManager.h"

// Explains the lobby when the player sees a board in it for the first time.
class NeighborhoodChallengeTutorialManager : public virtual Service {
  public:
    NeighborhoodChallengeTutorialManager();

    void OnBoardShown();
    void Replay() { tutorials.Replay(); }

  private:
    ExternalTutorialManager tutorials;
    bool isBoardKnown = false;  // in this run
};
