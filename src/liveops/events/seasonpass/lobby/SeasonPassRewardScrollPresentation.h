#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/motion/Rig.h"

namespace SeasonPass {

// The scrolling track, with a divider between the steps that are passed and those to come.
class SeasonPassRewardScrollPresentation : public Base {
  public:
    void Initialize(float rewardWidth);  // once all steps are in it

    void SetCurrentStep(int step);  // at once, without an animation
    void MoveScrollToStep(int step) { scroll->SetPosition({PlaceOf(step), 0}); }
    void SetScrollable(bool value) { scroll->SetEnabled(value); }
    Routine UnlockAndMoveOneStep(int nextStep);  // goes on from half way if it was stopped there before
    void RemoveLock() { lock->SetActive(false); }

    void Describe(Fields& field) override;

  private:
    float PlaceOf(int step) const;  // the scroll position that shows it
    void PlaceDivider(float step);

    float dividerStep = 0;  // the divider's place, which is between two steps while it moves
    float stepWidth = 0;
    float dividerStart = 0;

    Ref<ScrollView> scroll;
    Ref<Rig> divider;
    Ref<Node> lock;
    Ref<Node> end;          // the space behind the last step
    float stepsBefore = 2;  // how many of the passed steps stay in view
};

}  // namespace SeasonPass
