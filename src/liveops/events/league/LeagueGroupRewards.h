#pragma once

#include "foundation/platform/Base.h"
#include "runtime/interface/Image.h"
#include "ui/TextAdapter.h"

namespace ObjectiveLeague {

class ObjectiveLeagueEventController;
struct GroupReward;

// A reward along the bar. A tap shows what is in it.
class GroupRewardListItem : public Base {
  public:
    void Setup(const GroupReward& newReward);
    void OnClick();

    void Describe(Fields& field) override;

  private:
    Ptr<const GroupReward> reward;
    Ref<TextAdapter> scoreText;
    Ref<Node> rewardBubbleButton;
};

// A bar for what everybody on the board has collected together. It hands over each reward that it passes.
class LeagueGroupRewards : public Base {
  public:
    void Setup(ObjectiveLeagueEventController& newLeague);
    void OnInfoClick();

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    void UpdateGroupRewards();
    void MoveBar();
    int MaxScore() const;

    Ptr<ObjectiveLeagueEventController> league;
    float filledPart = 0;  // of the bar, from 0 to 1
    float waitedTime = 0;
    bool isClaiming = false;

    float groupRewardsSliderWaitTime = 1.5f;  // seconds before it moves
    float groupRewardsSliderSpeed = 0.5f;     // how much of the whole bar it moves in a second
    Ref<Image> groupRewardsSlider;
    Ref<TextAdapter> groupRewardsScore;
    Ref<Node> groupRewards;  // the rewards are spread over its width
    Ref<GroupRewardListItem> rewardMolde;
    Ref<GroupRewardListItem> lastGroupRewardView;
    Ref<Node> lastGroupRewardCollected;
};

}  // namespace ObjectiveLeague
