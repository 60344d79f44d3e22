#pragma once

#include <vector>

#include "foundation/base/AuthoredConfiguration.h"

// Which tutorials a feature shows, in which order and how fast. Each feature derives one for its tutorial manager.
template <class TutorialManager>
class ExternalTutorialManagerConfigurer : public AuthoredConfigurer<TutorialManager> {
  public:
    void Describe(Fields& field) override {
        field("tutorialSequence", tutorialSequence);
        field("startDelay", startDelay);
        field("stepDelay", stepDelay);
    }
    void Configure(TutorialManager& manager) override {
        manager.tutorialSequence = tutorialSequence;
        manager.SetDelays(startDelay, stepDelay);
    }

  private:
    std::vector<int> tutorialSequence;  // by their ids
    float startDelay = 0;               // in seconds
    float stepDelay = 0;
};
