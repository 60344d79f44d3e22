/*
 * Builds the ladder from copies of a template, and follows the player up with a mark and the
 * scroll position. Setup must come first and only once, as it appends to the steps and leaves the
 * view at the top. StartStages then scrolls down to the current step. The position is counted
 * here, apart from the stage handler, so PassCurrentStep has to be called once for each step won.
 */
#include "liveops/events/joker/JokerStagesPresentation.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace Joker {

const Named<JokerStepPresentation, Base> namedStep("JokerStepPresentation");
const Named<JokerStagesPresentation, Base> namedStages("JokerStagesPresentation");

void JokerStepPresentation::Setup(int stepNumber, Color color) {
    stepLevelNumber->SetText(std::to_string(stepNumber));
    stepBackground->SetColor(color);
}

void JokerStepPresentation::PassStep() {
    stepLevelNumber->GetNode().SetActive(false);
    stepPassedIcon->SetActive(true);
    // Starts from nothing, so that the icon grows into view.
    stepPassedIcon->SetScale(0);
    ScaleTo(*stepPassedIcon, 1, 0.4f).SetEase(Ease::OutBack);
}

void JokerStepPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("stepLevelNumber", stepLevelNumber);
    field("stepBackground", stepBackground);
    field("stepPassedIcon", stepPassedIcon);
}

void JokerStagesPresentation::Setup(const std::vector<JokerStep>& allSteps) {
    const float height = stepMolde->GetNode().Size().y;
    for (const JokerStep& step : allSteps) {
        JokerStepPresentation& made = *stepMolde->GetNode().Copy(*stepsParent).Get<JokerStepPresentation>();
        made.SetVisible(true);
        // The size before the step is added gives its place, and the size after it gives its
        // number: step 1 lies at 0, step 2 at one height.
        made.GetNode().SetAnchoredPosition({0, height * float(steps.size()), 0});
        steps.push_back(made);
        made.Setup(static_cast<int>(steps.size()), step.color);
    }
    stepsParent->SetHeight(height * float(steps.size()));
    // Moves the mark to the last place among the children, after the new copies, so that they do
    // not cover it.
    currentStepMarks->SetIndex(stepsParent->ChildCount() - 1);
    scrollView->SetPosition({0, 1});
}

void JokerStagesPresentation::StartStages() { ScrollToCurrentStep(); }

void JokerStagesPresentation::PassCurrentStep() {
    steps.at(currentStepIndex)->PassStep();
    // After the last step there is no next one, so the mark stays where it is.
    if (currentStepIndex + 1 == steps.size()) return;
    ++currentStepIndex;
    ScrollToCurrentStep();
    const Vector3 place = currentStepMarks->Position();
    MoveTo(*currentStepMarks, {place.x, steps[currentStepIndex]->GetNode().Position().y, 0}, 0.5f)
        .SetEase(Ease::InOutQuad)
        .SetDelay(0.1f);
}

// Also keeps the step above it in view, if there is one.
void JokerStagesPresentation::ScrollToCurrentStep() {
    const int hidden = static_cast<int>(steps.size()) - countOfShowableSteps;
    // Everything fits, so there is nothing to scroll. This also keeps the clamp's range valid and
    // the division below from dividing by 0.
    if (hidden <= 0) return;
    // With 10 steps and room for 6, 4 are hidden. At index 4 the result is 0, at index 5 it is 1,
    // which scrolls to 0.25, and from index 8 on it is 4, the very top.
    const int hiddenBelow = std::clamp(static_cast<int>(currentStepIndex) - countOfShowableSteps + 2, 0, hidden);
    const auto scroll = [this](float position) { scrollView->SetPosition({0, position}); };
    CountTo(scrollView->Position().y, float(hiddenBelow) / float(hidden), 1, {*this, scroll}).SetEase(Ease::InOutQuad);
}

void JokerStagesPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("scrollView", scrollView);
    field("stepsParent", stepsParent);
    field("stepMolde", stepMolde);
    field("currentStepMarks", currentStepMarks);
    field("countOfShowableSteps", countOfShowableSteps);
}

}  // namespace Joker
