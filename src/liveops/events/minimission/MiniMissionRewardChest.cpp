/*
 * Shows one reward of an event as a chest and handles taps on it. Setup ties the chest to the
 * event and the reward's index and has to come before any tap, while SetState decides on picture,
 * glow, check mark and wobble. A tap then acts on the state last set, which a subclass or popup
 * may have chosen differently from the event's own.
 */
#include "liveops/events/minimission/MiniMissionRewardChest.h"

#include <fmt/format.h>

#include "economy/RewardConversionUtility.h"
#include "economy/Rewards.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"

namespace MiniMissions {

using enum MiniMissionRewardState;

void MiniMissionRewardChest::Setup(MiniMissionEventController& newEvent, int newReward) {
    event = newEvent;
    reward = newReward;
    GetNode().SetName(fmt::format("reward{}", reward));
    SetVisible(true);
}

void MiniMissionRewardChest::SetState(MiniMissionRewardState newState) {
    state = newState;
    // Rewards count from 0 and pictures from 1. With three pictures, reward 1 gets number 2 and
    // reward 5 gets number 3.
    const int number = std::min(reward + 1, pictures);
    image->SetSprite(fmt::format("{}-{}{}", picture, number, state == Claimed ? "-open" : ""));
    glow->SetActive(state == Claimable);
    checkMark->SetActive(state == Claimed);
    // Returns early so that the wobble is not stopped again below.
    if (state == Claimable) return Wobble();
    wobble.Stop();
    // The wobble may have been stopped in mid-turn, so the picture is set upright.
    image->GetNode().SetAngle(0);
}

void MiniMissionRewardChest::Wobble() {
    // SetState may come many times with the same state, and a restart each time would make the
    // chest jerk.
    if (wobble.IsRunning()) return;
    const auto turn = [this](float angle) {
        return RotateTo(image->GetNode(), angle, claimableAnimationDuration).SetEase(Ease::InOutSine);
    };
    wobble = Sequence()
                 .Then(turn(claimableAnimationAngle))
                 .Then(turn(-claimableAnimationAngle))
                 .SetLoops(-1, Loop::BackAndForth);
}

// A claimed chest does not react.
void MiniMissionRewardChest::OnClick() {
    if (state == Claimable)
        event->ClaimReward(reward, {*this, &MiniMissionRewardChest::PlayClaimedAnimation});
    else if (state == Locked)
        ShowContents();
}

void MiniMissionRewardChest::PlayClaimedAnimation() {
    ShakeAngle(image->GetNode(), claimAnimationStrength, claimAnimationDuration);
    // The size is read before it is set to zero, as it is the one to grow back to.
    const Vector3 size = checkMark->Scale();
    checkMark->SetScale({0, 0, 1});
    ScaleTo(*checkMark, size, checkMarkAnimationDuration).SetEase(Ease::OutBack);
}

void MiniMissionRewardChest::ShowContents() {
    const ComplexReward contents(RewardConversionUtility::GetRewards(event->Data().rewards.at(reward).rewards));
    const auto bubble = GameManager::Instance()->OpenPopup<Popup_RewardBubble>(image->GetNode(), contents.Decompose());
    // The popup may not have opened, and then there is nothing to close later.
    if (!bubble) return;
    bubble->LetTouchesThrough(image->GetNode());
    bubble->DelayCall(Seconds(hideBubbleDuration), [bubble] { bubble->Close(); });
}

void MiniMissionRewardChest::Describe(Fields& field) {
    Base::Describe(field);
    field("image", image);
    field("glow", glow);
    field("checkMark", checkMark);
    field("picture", picture);
    field("pictures", pictures);
    field("claimableAnimationDuration", claimableAnimationDuration);
    field("claimableAnimationAngle", claimableAnimationAngle);
    field("claimAnimationDuration", claimAnimationDuration);
    field("claimAnimationStrength", claimAnimationStrength);
    field("checkMarkAnimationDuration", checkMarkAnimationDuration);
    field("hideBubbleDuration", hideBubbleDuration);
    field.Call("OnClick", &MiniMissionRewardChest::OnClick);
}

}  // namespace MiniMissions
