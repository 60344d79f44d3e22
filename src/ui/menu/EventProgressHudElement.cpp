#include "ui/menu/EventProgressHudElement.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"
#include "ui/rewards/RewardPresentationFactory.h"

const Named<EventProgressHudElement, HudElement> named("Zoror3.Presentation.EventProgressHudElement");

void EventProgressHudElement::Setup(Question<TimeSpan> newRemainedTime, Delegate<> newOnClick,
                                    Delegate<bool> newOnUpdateComplete) {
    SetVisible(true);
    remainedTime = std::move(newRemainedTime);
    onClick = std::move(newOnClick);
    onUpdateComplete = std::move(newOnUpdateComplete);
    eventRemainedTimePresenter->StartTimer(remainedTime);
}

void EventProgressHudElement::OnClick() {
    if (remainedTime() > TimeSpan()) onClick();
}

void EventProgressHudElement::ShowProgress(const StagedEventStep& step, int count) {
    ShowReward(step);
    SetProgress(count, step.needingItemCount);
}

void EventProgressHudElement::UpdateProgress(StagedEventProgressData currentProgressData) {
    StartRoutine(Play(std::move(currentProgressData)));
}

Routine EventProgressHudElement::Play(StagedEventProgressData progress) {
    raycastBlockTransform->SetActive(true);
    int shown = progress.previousStashedItemsCount;
    if (!progress.hasSeenLastStepReward)
        for (const StagedEventStep& step : progress.finishedSteps) {
            ShowReward(step);
            co_await FillStep(shown, step.needingItemCount);
            shown = 0;
        }
    if (!progress.isPlayerFinishedEvent) {  // otherwise the last step stays full
        ShowReward(progress.lastReachedStep);
        const int required = progress.lastReachedStep.needingItemCount;
        if (!progress.finishedSteps.empty()) SetProgress(0, required);
        progressTextAdapter->SetText(fmt::format("{}/{}", progress.currentStashedItemsCount, required));
        co_await Seconds(animationDelayValue);
        const float width = WidthFor(progress.currentStashedItemsCount, required);
        co_await ResizeTo(*progressBarRectTransform, {width, progressBarRectTransform->Size().y},
                          scaleAnimationDuration)
            .Ended();
    }
    raycastBlockTransform->SetActive(false);
    onUpdateComplete(true);
}

Routine EventProgressHudElement::FillStep(int shown, int required) {
    SetProgress(shown, required);
    co_await Seconds(animationDelayValue);
    CountTo(float(shown), float(required), scaleAnimationDuration,
            {*this, [this, required](float count) { SetProgress(static_cast<int>(count), required); }});
    co_await Seconds(scaleAnimationDuration);
    if (rewardPresentation)
        PunchScale(rewardPresentation->GetNode(), {punchScaleAnimationValue, punchScaleAnimationValue, 0},
                   scaleAnimationDuration);
    co_await Seconds(scaleAnimationDuration);
}

void EventProgressHudElement::ShowReward(const StagedEventStep& step) {
    if (rewardPresentation) rewardPresentation->GetNode().Destroy();
    shownReward = step.GetNormalReward();
    const auto presentation = RewardPresentationFactory().GenerateRewardPresentation(
        RewardPresentationType::OnOverValue, *shownReward, *rewardPresenterParentTransform);
    rewardPresentation = presentation.Get();
    if (presentation) presentation->GetNode().SetScale({rewardScale.x, rewardScale.y, 1});
}

void EventProgressHudElement::SetProgress(int count, int required) {
    progressTextAdapter->SetText(fmt::format("{}/{}", count, required));
    progressBarRectTransform->SetWidth(WidthFor(count, required));
}

float EventProgressHudElement::WidthFor(int count, int required) const {
    const float full = progressBarParentRectTransform->Size().x - progressBarOffset.x - progressBarOffset.y;
    return required > 0 ? full * std::min(float(count) / float(required), 1.f) : 0;
}

void EventProgressHudElement::Describe(Fields& field) {
    HudElement::Describe(field);
    field("eventRemainedTimePresenter", eventRemainedTimePresenter);
    field("rewardPresenterParentTransform", rewardPresenterParentTransform);
    field("progressBarParentRectTransform", progressBarParentRectTransform);
    field("progressBarRectTransform", progressBarRectTransform);
    field("progressTextAdapter", progressTextAdapter);
    field("raycastBlockTransform", raycastBlockTransform);
    field("rewardScale", rewardScale);
    field("progressBarOffset", progressBarOffset);
    field("scaleAnimationDuration", scaleAnimationDuration);
    field("punchScaleAnimationValue", punchScaleAnimationValue);
    field("animationDelayValue", animationDelayValue);
    field.Call("OnClick", &EventProgressHudElement::OnClick);
}
