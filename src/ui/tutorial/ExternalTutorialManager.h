#pragma once

#include <vector>

#include "kit/Living.h"
#include "kit/Ref.h"

class Popup_TouchDisabler;

// Shows a feature's tutorials one after another while nothing else can be touched. Each feature derives one, configures
// it in its constructor, and tries to start it whenever its screen opens.
class ExternalTutorialManager : public virtual Living {
  public:
    void TryStartTutorials();  // once in a player's life
    void Replay();             // all of them, at once
    void ResetTutorialsShowState();

    void SetDelays(float newStartDelay, float newStepDelay);  // before the first, and before each

    std::vector<int> tutorialSequence;

  private:
    void BlockTouches();
    void StartTutorialStep(std::size_t step);

    float startDelay = 0;
    float stepDelay = 0;
    Ref<Popup_TouchDisabler> touchDisabler;
};
