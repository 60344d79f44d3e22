#pragma once

#include "liveops/events/minimission/MiniMissionEventController.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tween.h"

namespace MiniMissions {

// A reward. While it is locked, a tap shows what is in it. Once it can be claimed, it wobbles until that is done.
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
    Ref<Node> checkMark;  // once it is claimed
    std::string picture;  // "events/prize" for "events/prize-1", "events/prize-1-open" …
    int pictures = 1;     // how many there are; the last one is for all other rewards
    float claimableAnimationDuration = 0.2f;
    float claimableAnimationAngle = 5;
    float claimAnimationDuration = 0.2f;
    float claimAnimationStrength = 10;
    float checkMarkAnimationDuration = 0.3f;
    float hideBubbleDuration = 2;
};

}  // namespace MiniMissions
