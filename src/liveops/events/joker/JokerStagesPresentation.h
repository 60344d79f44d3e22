#pragma once

#include "foundation/platform/Base.h"
#include "liveops/events/joker/JokerStageHandler.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/ScrollView.h"
#include "ui/TextAdapter.h"

namespace Joker {

// One rung of the ladder.
class JokerStepPresentation : public Base {
  public:
    void Setup(int stepNumber, Color color);
    void PassStep();

    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> stepLevelNumber;
    Ref<Image> stepBackground;
    Ref<Node> stepPassedIcon;
};

// The ladder, with step 1 at the bottom and a mark at the one on which the player stands.
class JokerStagesPresentation : public Base {
  public:
    void Setup(const std::vector<JokerStep>& allSteps);
    void StartStages();  // scrolls from the prize down to the first step
    void PassCurrentStep();

    void Describe(Fields& field) override;

  private:
    void ScrollToCurrentStep();

    std::vector<Ref<JokerStepPresentation>> steps;
    std::size_t currentStepIndex = 0;

    Ref<ScrollView> scrollView;
    Ref<Node> stepsParent;
    Ref<JokerStepPresentation> stepMolde;
    Ref<Node> currentStepMarks;
    int countOfShowableSteps = 6;
};

}  // namespace Joker
