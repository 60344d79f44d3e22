#pragma once

#include <vector>

#include "kit/Living.h"
#include "kit/Ref.h"

class Fields;
class Popup_TouchDisabler;

// Which tutorials a feature shows, in which order and how fast. Each feature derives its own settings from this.
struct ExternalTutorialSettings {
    void Describe(Fields& field);

    std::vector<int> tutorialSequence;  // by their ids
    float startDelay = 0;               // seconds before the first
    float stepDelay = 0;                // and before each
};

// Shows a feature's tutorials one after another, while nothing else can be touched. Its owner calls TryStartTutorials
// whenever the feature's screen opens.
//
//     struct ClanChatTutorials : ExternalTutorialSettings {};
//     ExternalTutorialManager tutorials{Authored<ClanChatTutorials>()};
class ExternalTutorialManager : public virtual Living {
  public:
    explicit ExternalTutorialManager(ExternalTutorialSettings settings);

    void TryStartTutorials();  // once in a player's life
    void Replay();             // all of them, at once
    void ResetTutorialsShowState();

  private:
    void BlockTouches();
    void StartTutorialStep(std::size_t step);

    const ExternalTutorialSettings settings;
    Ref<Popup_TouchDisabler> touchDisabler;
};
