#pragma once

#include "liveops/events/minimission/MiniMissionEventController.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tween.h"

namespace MiniMissions {

// A reward. Locked, a tap tells what is in it; once it can be claimed, it wobbles until it is.
class MiniMissionRewardChest : public Base {
  public:
    virtual void Setup(MiniMissionEventController& newEvent, int newReward);
    virtual void SetState(MiniMissionRewardState newState);
    void OnClick();

    void Describe(Fields& field) override;

  protected:
    Ptr<MiniMissionEventController> event;
    int reward = 0;

  private:
    void Wobble();
    void ShowContents();
    void PlayClaimedAnimation();

    MiniMissionRewardState state = MiniMissionRewardState::Locked;
    Tween wobble;

    Ref<Image> image;
    Ref<Node> glow;       // while it can be claimed
    Ref<Node> checkMark;  // from then on
    std::string picture;  // "events/prize" for "events/prize-1", "events/prize-1-open" …
    int pictures = 1;     // the last serves all further rewards
    float claimableAnimationDuration = 0.2f;
    float claimableAnimationAngle = 5;
    float claimAnimationDuration = 0.2f;
    float claimAnimationStrength = 10;
    float checkMarkAnimationDuration = 0.3f;
    float hideBubbleDuration = 2;
};

}  // namespace MiniMissions
