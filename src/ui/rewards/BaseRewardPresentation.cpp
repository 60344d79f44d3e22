/*
 * Shows one reward and animates it: it can appear, look lost, follow a target, fly to its counter
 * or shrink away. Derived classes supply the value text, the merging and the flight itself, while
 * this class checks types, looks up the counter and makes the flying units. Movement comes from
 * tweens or, once the delay of FollowTarget is over, from Update.
 */
#include "ui/rewards/BaseRewardPresentation.h"

#include <cmath>

#include "foundation/base/DebugPro.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "ui/menu/HudPresentationController.h"
#include "ui/rewards/RewardUnitPresentationController.h"

const Named<BaseRewardPresentation, Base> named("Zoror3.Presentation.BaseRewardPresentation");

void BaseRewardPresentation::Setup(const Reward& reward) {
    presentingReward = reward;
    SetValueText();
}

void BaseRewardPresentation::HideCount() {
    if (rewardValuePresenterText) rewardValuePresenterText->GetNode().SetActive(false);
}

void BaseRewardPresentation::AddToPresentingAmount(const Reward& additiveReward) {
    // Compares the types at run time, so InternalAddToPresentingAmount only gets a reward of the
    // very type it already shows.
    if (TypeOf(additiveReward) != TypeOf(*presentingReward))
        return DebugPro::Log(LogType::ErrorLog, "Only the same rewards types can add with each other!");
    InternalAddToPresentingAmount(additiveReward);
}

void BaseRewardPresentation::GoToRewardLoseMode() {
    mainImage->SetGrey(true);
    mainImage->SetColor(loseModeColor);
    if (mainText) {
        // GoToRewardNormalMode restores this colour, so it must be read before the text turns
        // white.
        textColorBeforeLoseMode = mainText->GetColor();
        mainText->SetColor(Color::White);
    }
    if (loseSign) ScaleTo(*loseSign, 1, 0.5f).SetEase(Ease::OutBack);
}

void BaseRewardPresentation::GoToRewardNormalMode() {
    mainImage->SetGrey(false);
    mainImage->SetColor(Color::White);
    if (mainText) mainText->SetColor(textColorBeforeLoseMode);
    if (loseSign) ScaleTo(*loseSign, 0, 0.5f).SetEase(Ease::InBack);
}

void BaseRewardPresentation::StartAppearAnimation(float startScale, float duration, Ease easing) {
    GetNode().SetScale(startScale);
    ScaleTo(GetNode(), 1, duration).SetEase(easing);
}

void BaseRewardPresentation::StartDisappearingEffect() {
    // The node destroys itself after 0.75 seconds, so callers have nothing to clean up.
    ScaleTo(GetNode(), 0, 0.75f).SetEase(Ease::InQuart).OnComplete({*this, [this] { GetNode().Destroy(); }});
}

void BaseRewardPresentation::StartCollectingRewardEffect(Ptr<HudPresentationController> hudController) {
    if (!hudController) return;
    followingTarget = {};  // otherwise the target would go on setting its size
    // The type is stored by name. If the name is unknown, or the HUD has no counter for it, the
    // reward shrinks away where it is.
    const Type* type = Types::All().Find(rewardType);
    const Ptr<HudElement> element = type ? hudController->TryGetHudElement(*type) : nullptr;
    if (element)
        StartCollectingRewardEffectInternal(*element);
    else
        StartDisappearingEffect();
}

// A class that returns true from IsDecomposable has to override this, too.
std::vector<Ref<BaseRewardPresentation>> BaseRewardPresentation::DecomposeRewardPresentation(RewardPresentationType) {
    throw std::logic_error(TypeOf(*presentingReward).FullName() + " is not made of others");
}

RewardUnitPresentationController& BaseRewardPresentation::GenerateRewardUnit(HudElement& hudElement, int value) {
    // Placed beside the counter, so that it flies on when the presentation is gone.
    auto& unit = *rewardUnit.Load()->Place<RewardUnitPresentationController>(*hudElement.GetNode().Parent());
    unit.GetNode().SetWorldPosition(GetNode().WorldPosition());
    unit.Setup(hudElement, value);
    return unit;
}

void BaseRewardPresentation::SendRewardUnit(HudElement& hudElement, int value) {
    auto& unit = GenerateRewardUnit(hudElement, value);
    unit.MoveToHud(rewardUnitMovingDuration);
    if (!fadeOutUnitEffect) return;
    // Successive pieces get 0.9, 1.05 and 1.2 seconds.
    unit.FadeOut(rewardUnitFadeOutDuration);
    rewardUnitFadeOutDuration += 0.15f;  // the next piece appears more slowly
}

void BaseRewardPresentation::DoMove(Vector3 targetPosition, float duration, Delegate<> onMoveEnd) {
    MoveTo(GetNode(), targetPosition, duration, Space::World)
        .SetEase(Ease::InOutQuart)
        .SetSnapping()
        .OnComplete(std::move(onMoveEnd));
}

void BaseRewardPresentation::DoMove(Vector3 targetPosition, Delegate<> onMoveEnd) {
    // Update sets the position while following, and a tween would work against it. onMoveEnd is
    // not called in this case.
    if (followTarget) return;
    const float distance = (targetPosition - GetNode().WorldPosition()).Length();
    // Rounded up to whole steps: 100 units are 2.86 steps, so 3, and take 0.3 seconds.
    DoMove(targetPosition, std::ceil(distance / 35) * 0.1f, std::move(onMoveEnd));  // 0.1 seconds for each 35 units
}

void BaseRewardPresentation::DoScale(float scale, float duration) { ScaleTo(GetNode(), scale, duration); }

void BaseRewardPresentation::FollowTarget(Node& target, float speed, float delay, bool newFollowScale,
                                          Delegate<> newOnReachTarget) {
    followingTarget = target;
    followSpeed = speed;
    followScale = newFollowScale;
    onReachTarget = std::move(newOnReachTarget);
    // The target is stored at once, but Update does nothing until this sets the flag.
    ServiceLocator::Find<TimeScheduler>().Schedule(delay, {*this, [this] { followTarget = true; }});
}

void BaseRewardPresentation::Update() {
    if (!followTarget || !followingTarget) return;
    const Vector3 place = GetNode().WorldPosition();
    const Vector3 way = followingTarget->WorldPosition() - place;
    const float distance = way.Length();
    const float step = followSpeed * Time::Delta();
    // The share of the remaining way for this frame: a step of 6 with 24 units left gives 0.25. A
    // distance of 0 takes the other branch, so nothing is divided by zero.
    const float part = step < distance ? step / distance : 1;
    if (followScale) {
        const float scale = GetNode().Scale().x;
        // The target's size in the units of this node's parent: a world scale of 1.5 under a
        // parent of 0.5 is 3. Scale and position use the same part, so both arrive together.
        const float wanted = followingTarget->WorldScale().x / GetNode().Parent()->WorldScale().x;
        GetNode().SetScale(scale + (wanted - scale) * part);
    }
    // Checked before the move, so the frame that lands on the target does not report it yet; the
    // next one does, if the target stands still.
    if (distance < 1e-5f) return onReachTarget();
    // The last step takes the target's own position, so rounding cannot leave a small rest of the
    // way.
    GetNode().SetWorldPosition(part < 1 ? place + way * part : followingTarget->WorldPosition());
}

void BaseRewardPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("rewardType", rewardType);
    // Parts marked as optional may be absent, which is why they are checked before use; mainImage
    // is used without a check.
    field("rewardValuePresenterText", rewardValuePresenterText, {.optional = true});
    field("rewardUnit", rewardUnit);
    field("rewardUnitMovingDuration", rewardUnitMovingDuration);
    field("fadeOutUnitEffect", fadeOutUnitEffect);
    field("loseSign", loseSign, {.optional = true});
    field("loseModeColor", loseModeColor);
    field("mainImage", mainImage);
    field("mainText", mainText, {.optional = true});
}
