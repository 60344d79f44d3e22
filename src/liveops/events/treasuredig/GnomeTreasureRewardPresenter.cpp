/*
 * Builds a presentation for each reward under one root, fits them into the given width, and takes
 * them out one after the other when the board is won. UpdateReward comes first for each board;
 * PlayClaimedAnimation then moves the presentations out of the root and destroys them, so the root
 * has to be filled anew for the next board. It only shows what has been won and gives nothing to
 * the player.
 */
#include "liveops/events/treasuredig/GnomeTreasureRewardPresenter.h"

#include <algorithm>

#include "kit/ValueType.h"
#include "liveops/events/treasuredig/GnomeTreasurePickaxeReward.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace TreasureDig {

const Named<GnomeTreasureRewardPresenter, Base> named("GnomeTreasureRewardPresenter");

void GnomeTreasureRewardPresenter::UpdateReward(RewardList newRewards) {
    while (rewardRoot->ChildCount() > 0) rewardRoot->ChildAt(0).DestroyNow();
    // The old presentations are destroyed before their rewards are replaced, and the new ones are
    // made from the list in its final place.
    rewards = std::move(newRewards);
    for (const std::unique_ptr<Reward>& reward : rewards)
        RewardPresentationFactory().GenerateRewardPresentation(RewardPresentationType::OnOverValue, *reward,
                                                               *rewardRoot);
    Layout::Rebuild(*rewardRoot);
    // Needs the layout rebuilt just before, for the current width. At the default values, rewards
    // 300 wide keep the scale 0.7, as 226 / 300 is more; at 452 they shrink to 0.5.
    rewardRoot->SetScale(std::min(rewardScale, rewardsWidth / Layout::PreferredSizeOf(*rewardRoot).x));
}

Routine GnomeTreasureRewardPresenter::Shake() {
    co_await ShakePosition(*rewardRoot, {15, 15}, bundleOpenDuration, 40).Ended();
}

Routine GnomeTreasureRewardPresenter::PlayClaimedAnimation(Ref<Node> pickaxeCounter) {
    co_await Shake();
    const std::vector<Ref<BaseRewardPresentation>> all = rewardRoot->FindAll<BaseRewardPresentation>();
    // Each reward keeps its place until it is its turn.
    for (const Ref<BaseRewardPresentation>& shown : all) shown->GetNode().SetParent(*GetNode().Parent(), Keep::World);
    for (const Ref<BaseRewardPresentation>& shown : all) {
        // The node may have been destroyed while an earlier reward was playing.
        if (!shown) continue;
        Node& reward = shown->GetNode();
        // Pickaxes jump to the counter and make it bounce; other rewards rise and fade where they
        // are.
        if (As<GnomeTreasurePickaxeReward>(shown->PresentingReward())) {
            ScaleTo(reward, reward.Scale() * 1.1f, 0.2f);
            co_await JumpTo(reward, pickaxeCounter->WorldPosition(), 90, pickaxeFlightDuration, 1, Space::World)
                .SetEase(Ease::InOutSine)
                .Ended();
            if (pickaxeCounter) PunchScale(*pickaxeCounter, 0.2f, 0.3f);
        } else {
            const Vector3 place = reward.Position();
            PunchScale(reward, 0.2f, 0.15f);
            // The fade is part of the interval: 0.5 - 0.3 leaves 0.2 seconds of waiting, so each
            // of these rewards takes 0.5 seconds in all. The fade must not be set longer than the
            // interval.
            co_await Seconds(innerRewardClaimIntervalAnimation - innerRewardFadeOutDuration);
            // Runs together with the move below, which takes as long and is the one awaited.
            FadeTo(reward.AddScript<CanvasGroup>(), 0, innerRewardFadeOutDuration);
            co_await MoveTo(reward, place + Vector3(0, innerRewardFadeOutMoveOffset), innerRewardFadeOutDuration)
                .SetEase(Ease::OutCubic)
                .Ended();
        }
        if (shown) shown->GetNode().Destroy();
    }
}

void GnomeTreasureRewardPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("rewardRoot", rewardRoot);
    field("rewardScale", rewardScale);
    field("rewardsWidth", rewardsWidth);
    field("bundleOpenDuration", bundleOpenDuration);
    field("innerRewardClaimIntervalAnimation", innerRewardClaimIntervalAnimation);
    field("innerRewardFadeOutDuration", innerRewardFadeOutDuration);
    field("innerRewardFadeOutMoveOffset", innerRewardFadeOutMoveOffset);
    field("pickaxeFlightDuration", pickaxeFlightDuration);
}

}  // namespace TreasureDig
