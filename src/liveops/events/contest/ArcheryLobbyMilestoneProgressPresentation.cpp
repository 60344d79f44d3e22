/*
 * Plays back, milestone by milestone, the badges that have come since the player last looked.
 * PresentNext draws the milestone and moves the bar, OnProgressShown stores what was seen, and
 * Claim plays the shot and passes PresentNext on to the contest to continue the round. The round
 * ends with `onDone` when no milestone is left or the current one cannot be claimed yet. Setup has
 * to run before Present, because it sets the contest and creates `badges`.
 */
#include "liveops/events/contest/ArcheryLobbyMilestoneProgressPresentation.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "economy/Rewards.h"
#include "kit/ValueType.h"
#include "liveops/events/contest/ContestEventController.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "ui/rewards/Popup_RewardBubble.h"
#include "ui/rewards/RewardPresentationFactory.h"

namespace Contest {

const Named<ArcheryLobbyMilestoneProgressPresentation, Base> named("ArcheryLobbyMilestoneProgressPresentation");

using Progress = ArcheryLobbyMilestoneProgressPresentation;

void Progress::Setup(ContestEventController& newContest) {
    contest = newContest;
    badges.emplace(contest->Stored().key + "_Lobby_Last_Presented_Badge_Count",
                   Question<int>(*contest, &ContestEventController::Badges));
    if (badges->From() > badges->To()) badges->Done(badges->To());  // another player has restored his game
    SetVisible(!contest->Data().playersPrizes.milestoneRewards.empty());
    ShowMilestone();
}

void Progress::Present(Delegate<> newOnDone) {
    onDone = std::move(newOnDone);
    PresentNext();
}

// --- The current milestone

void Progress::ShowMilestone() {
    ShowReward();
    // Starts from the badges already seen, not from the current count, so that the bar still has
    // its way to go when PresentNext animates it.
    if (contest->CurrentMilestone()) return ShowProgress(float(contest->MilestoneProgress(badges->From())));
    // No milestone is left, so the bar is full and a message replaces the numbers.
    progressFill->SetWidth(progressFillParent->Size().x);
    progressText->SetText(Localized("Archery/Message/Milestone"));
}

void Progress::ShowReward() {
    for (Node& shown : rewardPresentationParent->Children()) shown.Destroy();
    reward.reset();
    // SetInteractable(false) would not do: such a button turns its reward grey once it is touched.
    milestoneRewardButton->SetEnabled(false);
    const Ptr<const Milestone> milestone = contest->CurrentMilestone();
    if (!milestone) return;
    auto bundle = milestone->rewards.GetReward();
    const bool isBundle = bundle->rewards.size() > 1;
    // Only now, since `isBundle` had to be read before the move. The member keeps the reward alive
    // after this method returns, as the presentation is made from a reference to it.
    reward = std::move(bundle);
    const Ptr<BaseRewardPresentation> shown = RewardPresentationFactory().GenerateRewardPresentation(
        RewardPresentationType::OnOverValue, *reward, *rewardPresentationParent);
    // A single reward keeps its normal size and a disabled button; only a bundle has contents to
    // open in the bubble.
    if (!isBundle) return;
    if (shown) shown->GetNode().SetScale(bundledRewardPresentationScale);
    milestoneRewardButton->SetEnabled(true);
}

void Progress::ShowProgress(float progress) {
    // With a progress of 5, a length of 20 and a parent 200 wide, the fill becomes 50 wide and the
    // text "5/20". The fill moves smoothly during the count, while the text rounds to whole
    // badges.
    const int length = contest->MilestoneLength();
    progressFill->SetWidth(progress / float(length) * progressFillParent->Size().x);
    progressText->SetText(fmt::format("{:.0f}/{}", std::nearbyint(progress), length));
}

void Progress::OnRewardClick() {
    // The button can outlast the last milestone, and a tap then does nothing.
    if (const Ptr<const Milestone> milestone = contest->CurrentMilestone())
        GameManager::Instance()->OpenPopup<Popup_RewardBubble>(milestoneRewardButton->GetNode(),
                                                               milestone->rewards.GetReward()->Decompose());
}

// --- Progress

void Progress::PresentNext() {
    ShowMilestone();
    if (!contest->CurrentMilestone()) return onDone();
    const int from = contest->MilestoneProgress(badges->From()), to = contest->MilestoneProgress(badges->To());
    const int moved = std::max(to - from, 0);
    // There is nothing to animate, but the milestone may still be waiting for its claim, for
    // instance if the lobby was closed after Done had stored the badges and before Claim got to
    // its end.
    if (moved == 0) return OnProgressShown(0);
    // `moved` is captured by value, so badges that arrive while the bar is moving are not marked
    // as seen.
    CountTo(float(from), float(to), progressAnimationDuration, {*this, &Progress::ShowProgress})
        .SetEase(Ease::Linear)
        .OnComplete({*this, [this, moved] { OnProgressShown(moved); }});
}

// Only the badges up to this milestone count as seen now. The bar shows the others on its way to the next one.
void Progress::OnProgressShown(int moved) {
    // If 12 badges were seen and the milestone's progress goes from 2 to 10, `moved` is 8 and 20
    // is stored. With 25 badges in all, the other 5 are left for the next round.
    if (moved > 0) badges->Done(badges->From() + moved);
    if (!contest->CanClaimMilestone()) return onDone();
    StartRoutine(Claim());
}

Routine Progress::Claim() {
    bow->Play("shoot");
    co_await Seconds(bow->LengthOf("shoot") * 0.65f);  // then the arrow leaves the string
    arrow->GetNode().SetActive(true);
    arrow->Play("fly");
    co_await Seconds(arrow->LengthOf("fly") * 0.45f);  // then it reaches the target
    target->Play("hit");
    co_await Seconds(0.6f);
    // Hidden again before the claim, so that the next milestone's shot starts without an arrow in
    // the target.
    arrow->GetNode().SetActive(false);
    contest->ClaimMilestone({*this, &Progress::PresentNext});
}

void Progress::Describe(Fields& field) {
    Base::Describe(field);
    field("progressAnimationDuration", progressAnimationDuration);
    field("bundledRewardPresentationScale", bundledRewardPresentationScale);
    field("progressFillParent", progressFillParent);
    field("progressFill", progressFill);
    field("progressText", progressText);
    field("rewardPresentationParent", rewardPresentationParent);
    field("milestoneRewardButton", milestoneRewardButton);
    field("bow", bow);
    field("arrow", arrow);
    field("target", target);
    field.Call("OnRewardClick", &Progress::OnRewardClick);
}

}  // namespace Contest
