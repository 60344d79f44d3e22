/*
 * Draws the month as a bar with gifts along it and animates today's progress. Setup places the bar
 * at the day last shown, copies a gift from the mold for each day in the preset's reward data and
 * lets the gifts pop up one after another. UpdateMonthlyRewardProgress later flies the sparks to
 * the bar's end, fills the bar up to today and only then turns today's gift into a collected one.
 * Setup has to come first, as the later steps use its day count, day index and gifts.
 */
#include "economy/view/dailyreward/DailyRewardMonthlyRewardPresentation.h"

#include <fmt/format.h>

#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/GameManager.h"
#include "ui/rewards/Popup_RewardBubble.h"

const Named<DailyRewardMonthlyGiftPresenter, Base> namedGift(
    "Zoror3.DailyReward.Presentation.DailyRewardMonthlyGiftPresenter");
const Named<DailyRewardMonthlyRewardPresentation, Base> namedBar(
    "Zoror3.DailyReward.Presentation.DailyRewardMonthlyRewardPresentation");

namespace {

constexpr float ANIMATION_DURATION = 0.3f;
constexpr float PROGRESSBAR_FILLING_DURATION = 0.5f;

}  // namespace

void DailyRewardMonthlyGiftPresenter::Setup(const DailyRewardServerConfigData::RewardsOnDaily& rewardsData,
                                            bool isRewardCollected) {
    dayNumberText->SetText(fmt::to_string(rewardsData.dayIndex + 1));
    rewards = rewardsData.Rewards();
    isCollected = isRewardCollected;
}

void DailyRewardMonthlyGiftPresenter::StartAppearing() {
    // Grows just one of the two; the other keeps the scale it has.
    ScaleTo(isCollected ? *collectedIcon : GiftBox(), 1, ANIMATION_DURATION).SetEase(Ease::OutBack);
}

void DailyRewardMonthlyGiftPresenter::SwitchToCollectedMode() {
    // Off at once, so that a tap cannot open the bubble while the box shrinks. The icon grows only
    // after the box is gone, so the change takes 0.6 seconds.
    giftBoxButton->SetInteractable(false);
    Sequence()
        .Then(ScaleTo(GiftBox(), 0, ANIMATION_DURATION).SetEase(Ease::InBack))
        .Then(ScaleTo(*collectedIcon, 1, ANIMATION_DURATION).SetEase(Ease::OutBack));
}

void DailyRewardMonthlyGiftPresenter::OnGiftClick() {
    const Node& gift = giftBoxButton->GetNode();
    if (const auto bubble = GameManager::Instance()->OpenPopup<Popup_RewardBubble>(gift, rewards))
        bubble->LetTouchesThrough(gift);
}

void DailyRewardMonthlyGiftPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("dayNumberText", dayNumberText);
    field("giftBoxButton", giftBoxButton);
    field("collectedIcon", collectedIcon);
    field.Call("OnGiftClick", &DailyRewardMonthlyGiftPresenter::OnGiftClick);
}

void DailyRewardMonthlyRewardPresentation::Setup(const DailyRewardServerConfigData::RewardPreset& rewardPreset,
                                                 int lastLoginDayIndex, int newLoginDayIndex) {
    // Set before the progress is worked out, which divides by it plus one. With 27 days, index -1
    // gives 0, index 6 gives 7/28 = 0.25 and the last, 26, gives 27/28, which leaves a little of
    // the bar empty.
    dayCount = rewardPreset.dayCount;
    loginDayIndex = newLoginDayIndex;
    // A negative x scale mirrors the row for Persian, which reads from right to left.
    const Vector3 direction = {LocalText::IsPersian() ? -1.0f : 1.0f, 1, 1};
    giftParent->SetScale(direction);
    const float progress = GiveDayIndexAsProgressValue(lastLoginDayIndex);
    progressBar->SetFillAmount(progress);
    progressBarEndSceneNode->SetAnchoredPosition(BarEndPosition(progress));
    for (const auto& day : rewardPreset.rewardsData) {
        Node& gift = giftPresenterMolde->GetNode().Copy(*giftParent);
        gift.SetActive(true);
        gift.SetScale(direction);  // mirrored once more, so that the gift itself is not
        gift.SetAnchoredPosition({giftParent->Size().x * GiveDayIndexAsProgressValue(day.dayIndex), 0});
        const Ptr<DailyRewardMonthlyGiftPresenter> presenter = gift.Get<DailyRewardMonthlyGiftPresenter>();
        // Today's gift still counts as closed here, so that it can be seen changing once the bar
        // reaches it.
        presenter->Setup(day, day.dayIndex < loginDayIndex);
        giftsPresenters[day.dayIndex] = *presenter;
    }
    StartRoutine(StartVisualization());
}

Routine DailyRewardMonthlyRewardPresentation::StartVisualization() {
    co_await Seconds(0.5f);
    for (const auto& [day, gift] : giftsPresenters) {
        gift->StartAppearing();
        co_await Seconds(0.2f);
    }
}

void DailyRewardMonthlyRewardPresentation::UpdateMonthlyRewardProgress(Particles& claimedReward) {
    constexpr float CLAIM_REWARD_PARTICLE_DURATION = 1;
    claimedReward.Play();
    MoveTo(claimedReward.GetNode(), progressBarEndSceneNode->WorldPosition(), CLAIM_REWARD_PARTICLE_DURATION,
           Space::World)
        .OnComplete({*this, [this, sparks = Ref(claimedReward)] { Fill(sparks); }});
}

void DailyRewardMonthlyRewardPresentation::Fill(Ref<Particles> claimedReward) {
    const float progress = GiveDayIndexAsProgressValue(loginDayIndex);
    FillTo(*progressBar, progress, PROGRESSBAR_FILLING_DURATION)
        .OnComplete({*this, [this] {
                         // A day may have no gift, and then only the bar moves.
                         const auto today = giftsPresenters.find(loginDayIndex);
                         if (today != giftsPresenters.end()) today->second->SwitchToCollectedMode();
                     }});
    // The marker jumps to its new place before its world position is read below, or the sparks
    // would aim at the old end.
    progressBarEndSceneNode->SetAnchoredPosition(BarEndPosition(progress));
    if (!claimedReward) return;
    MoveTo(claimedReward->GetNode(), progressBarEndSceneNode->WorldPosition(), PROGRESSBAR_FILLING_DURATION,
           Space::World)
        .SetEase(Ease::Linear)
        .OnComplete({*claimedReward, &Particles::Stop});
}

Vector3 DailyRewardMonthlyRewardPresentation::BarEndPosition(float progress) const {
    constexpr float PROGRESSBAR_END_OBJECT_POSITION_Y_OFFSET = 5;
    return {giftParent->Size().x * progress, PROGRESSBAR_END_OBJECT_POSITION_Y_OFFSET};
}

void DailyRewardMonthlyRewardPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("giftPresenterMolde", giftPresenterMolde);
    field("progressBar", progressBar);
    field("giftParent", giftParent);
    field("progressBarEndSceneNode", progressBarEndSceneNode);
}
