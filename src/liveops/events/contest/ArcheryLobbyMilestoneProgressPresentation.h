#pragma once

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "liveops/events/common/Shown.h"
#include "runtime/interface/Control.h"
#include "runtime/motion/Rig.h"
#include "ui/TextAdapter.h"

namespace Contest {

class ContestEventController;

// The progress from one milestone to the next, starting from the badges that the player last saw. For each milestone
// that he reaches, an arrow hits the target, and he gets the reward.
class ArcheryLobbyMilestoneProgressPresentation : public Base {
  public:
    void Setup(ContestEventController& newContest);
    void Present(Delegate<> newOnDone);

    void OnRewardClick();

    void Describe(Fields& field) override;

  private:
    void ShowMilestone();
    void ShowReward();
    void ShowProgress(float progress);
    void PresentNext();
    void OnProgressShown(int moved);
    Routine Claim();

    Ptr<ContestEventController> contest;
    std::optional<Shown<int>> badges;  // in all, not only since the last milestone
    Delegate<> onDone;
    std::unique_ptr<Reward> reward;  // the one that is shown

    float progressAnimationDuration = 0.6f;
    float bundledRewardPresentationScale = 1;
    Ref<Node> progressFillParent;
    Ref<Node> progressFill;
    Ref<TextAdapter> progressText;
    Ref<Node> rewardPresentationParent;
    Ref<Button> milestoneRewardButton;  // says what is in a bundle
    Ref<Rig> bow;
    Ref<Rig> arrow;
    Ref<Rig> target;
};

}  // namespace Contest
