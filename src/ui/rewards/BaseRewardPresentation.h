#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "economy/Reward.h"
#include "foundation/platform/Base.h"
#include "foundation/platform/ResourceAssets.h"
#include "kit/Delegate.h"
#include "runtime/interface/Image.h"
#include "runtime/motion/Tween.h"
#include "ui/TextAdapter.h"

class HudElement;
class HudPresentationController;
enum class RewardPresentationType;
class RewardUnitPresentationController;

// The view of one reward: a picture, mostly with a value. It can merge with another of its kind, look lost, and fly
// into the counter of its resource. It only shows the reward and never gives it.
class BaseRewardPresentation : public Base {
  public:
    void Setup(const Reward& reward);
    const Reward& PresentingReward() const { return *presentingReward; }

    // What is shown
    void UpdatePresentingValue() { SetValueText(); }
    void HideCount();
    void SetCustomIcon(std::string_view sprite) { mainImage->SetSprite(sprite); }
    void AddToPresentingAmount(const Reward& additiveReward);  // only of the same kind
    void GoToRewardLoseMode();
    void GoToRewardNormalMode();

    // Coming and going
    void StartAppearAnimation(float startScale, float duration, Ease easing);
    void StartDisappearingEffect();
    // Lets the reward fly into its counter and disappear. Without a HUD it stays.
    void StartCollectingRewardEffect(Ptr<HudPresentationController> hudController);
    virtual bool IsDecomposable() const { return false; }
    // Replaces this by presentations of the rewards in a bundle. Throws if the reward is not a bundle.
    virtual std::vector<Ref<BaseRewardPresentation>> DecomposeRewardPresentation(RewardPresentationType type);

    // Movement
    void DoMove(Vector3 targetPosition, float duration, Delegate<> onMoveEnd);
    void DoMove(Vector3 targetPosition, Delegate<> onMoveEnd);  // takes longer for a longer way; not while it follows
    void DoScale(float scale, float duration);
    // Flies after a target that may move, and with `followScale` takes on its size. `onReachTarget` is called in each
    // frame in which it is at the target.
    void FollowTarget(Node& target, float speed, float delay, bool followScale, Delegate<> onReachTarget);

    void Describe(Fields& field) override;

  protected:
    virtual void SetValueText() {}
    virtual void StartCollectingRewardEffectInternal(HudElement& hudElement) = 0;
    virtual void InternalAddToPresentingAmount(const Reward& additiveReward) {}
    void Update() override;

    RewardUnitPresentationController& GenerateRewardUnit(HudElement& hudElement, int value);
    void SendRewardUnit(HudElement& hudElement, int value);

    Ref<const Reward> presentingReward;
    Ref<TextAdapter> rewardValuePresenterText;
    int addtiveRewardAmount = 0;  // what was merged in: a count, or seconds

  private:
    std::string rewardType;
    ResourceSceneNodeAsset rewardUnit;
    bool fadeOutUnitEffect = false;
    Ref<Node> loseSign;
    Color loseModeColor{0.6f, 0.6f, 0.6f, 1};
    Ref<Image> mainImage;
    Ref<TextAdapter> mainText;

    float rewardUnitMovingDuration = 1.5f;
    float rewardUnitFadeOutDuration = 0.9f;
    Delegate<> onReachTarget;
    Ref<Node> followingTarget;
    bool followTarget = false;
    bool followScale = false;
    float followSpeed = 0;
    Color textColorBeforeLoseMode;
};
