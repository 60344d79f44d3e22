/*
 * Runs one box through closed, shown and opened, and plays the rig clips, sounds and scaling that
 * go with each. The box does not decide what is in it: a tap is passed on through onPicked, and
 * the owner calls one of the two opening methods. ShowBox starts a turn and CloseBox ends it; the
 * flags set in between last until the next ShowBox.
 */
#include "liveops/events/joker/JokerBoxHolder.h"

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace Joker {

const Named<JokerBoxHolder, Base> named("JokerBoxHolder");

void JokerBoxHolder::OnCreated() {
    rig->GetNode().SetScale(0);
    shine->SetScale(0);
}

void JokerBoxHolder::Setup(Delegate<JokerBoxHolder&> newOnPicked) {
    onPicked = std::move(newOnPicked);
    // ShowOff moves and scales the whole node, so ShowBox needs this place to put it back.
    initPosition = GetNode().Position();
    button->SetInteractable(false);
    button->Clicked.Add({*this, &JokerBoxHolder::OnClick});
}

void JokerBoxHolder::OnClick() {
    if (state != BoxState::Showed) return;
    isSelected = true;
    onPicked(*this);
}

bool JokerBoxHolder::ShowBox(int stageIndex) {
    // Both flags still belong to the last turn and must be read before the next line clears them.
    const bool sitsOut = containsJoker && isSelected;
    containsJoker = isSelected = false;
    GetNode().SetPosition(initPosition);
    GetNode().SetScale(1);
    if (sitsOut) return false;
    // Skins count from 1: stage 0 wears skin "1".
    rig->SetSkin(std::to_string(stageIndex + 1));
    rig->Play("idle", {.loop = true});
    // A random start keeps the boxes from moving in step.
    rig->SetTime(Random::Shared().Range(0.f, rig->LengthOf("idle")));
    ScaleTo(rig->GetNode(), 1, 0.5f).SetEase(Ease::OutBack);
    button->SetInteractable(true);
    state = BoxState::Showed;
    return true;
}

void JokerBoxHolder::OpenBox(std::string_view clip) {
    button->SetInteractable(false);
    state = BoxState::Opened;
    rig->Play(clip);
    if (isSelected) openSound->Play(0.4f);  // together, all of them would be too loud
}

void JokerBoxHolder::OpenBoxWithReward(const Reward& found) {
    OpenBox("open");
    if (isSelected) ScaleTo(*shine, 1, 0.5f).SetEase(Ease::OutBack).SetDelay(0.5f);
    reward = RewardPresentationFactory()
                 .GenerateRewardPresentation(RewardPresentationType::BottomValue, found, *rewardParent)
                 .Get();
    if (!reward) return;
    reward->GetNode().SetScale(0);
    ScaleTo(reward->GetNode(), rewardScale, 0.5f).SetEase(Ease::OutBack).SetDelay(0.5f);
}

void JokerBoxHolder::OpenBoxWithJoker() {
    OpenBox("jump-out");
    containsJoker = true;
    rig->Queue("out", 0, {.loop = true});
    if (isSelected) laughSound->Play(0.6f);
}

void JokerBoxHolder::ShowOff() {
    GetNode().SetIndex(GetNode().Parent()->ChildCount() - 1);
    MoveTo(GetNode(), jokerPlace, 0.75f).SetEase(Ease::InOutBack);
    ScaleTo(GetNode(), jokerScale, 0.75f).SetEase(Ease::InOutBack);
}

// Leaves the holder empty, so that a later CloseBox does not shrink and destroy a reward that
// someone else now uses.
Ref<BaseRewardPresentation> JokerBoxHolder::TakeReward() { return std::exchange(reward, {}); }

void JokerBoxHolder::CloseBox() {
    // After a loss, the boxes without the joker are closed already when CloseBoxes reaches them;
    // they must not play the clip again.
    if (state == BoxState::Closed) return;
    state = BoxState::Closed;
    button->SetInteractable(false);
    if (const Ref<BaseRewardPresentation> left = TakeReward())
        ScaleTo(left->GetNode(), 0, 0.4f).SetEase(Ease::InBack).OnComplete({*left, [left] {
                                                                                left->GetNode().Destroy();
                                                                            }});
    ScaleTo(*shine, 0, 0.3f);
    rig->Play("close");
    // Starts 0.5 s after the clip, so the box is gone 0.8 s after the call.
    ScaleTo(rig->GetNode(), 0, 0.3f).SetEase(Ease::InBack).SetDelay(0.5f);
}

void JokerBoxHolder::Describe(Fields& field) {
    Base::Describe(field);
    field("button", button);
    field("rig", rig);
    field("rewardParent", rewardParent);
    field("shine", shine);
    field("openSound", openSound);
    field("laughSound", laughSound);
    field("rewardScale", rewardScale);
    field("jokerScale", jokerScale);
    field("jokerPlace", jokerPlace);
}

}  // namespace Joker
