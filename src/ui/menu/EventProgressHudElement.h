#pragma once

#include <vector>

#include "kit/DateTime.h"
#include "kit/Delegate.h"
#include "ui/RemainedTimePresenter.h"
#include "ui/menu/HudElement.h"
#include "ui/menu/StagedEventStep.h"
#include "ui/rewards/BaseRewardPresentation.h"

// How far the player is in a collection event. Each of its steps ends in a reward.
struct StagedEventProgressData {
    std::vector<StagedEventStep> finishedSteps;  // since the player last looked
    StagedEventStep lastReachedStep;             // the one under way
    int previousStashedItemsCount = 0;
    int currentStashedItemsCount = 0;
    bool hasSeenLastStepReward = false;
    bool isPlayerFinishedEvent = false;  // the last of the finished steps has ended the event
};

// The progress of a live event among the resource counters: a bar that grows through its steps.
class EventProgressHudElement : public HudElement {
  public:
    void Setup(Question<TimeSpan> newRemainedTime, Delegate<> newOnClick, Delegate<bool> newOnUpdateComplete);
    void ShowProgress(const StagedEventStep& step, int count);  // without an animation
    // Plays from the previous progress to the current one. Touches are blocked until it has ended. Then it calls
    // `newOnUpdateComplete`, always with true.
    void UpdateProgress(StagedEventProgressData currentProgressData);
    void OnClick();  // does nothing once the event is over

    void Describe(Fields& field) override;

  private:
    Routine Play(StagedEventProgressData progress);
    Routine FillStep(int shown, int required);
    void ShowReward(const StagedEventStep& step);
    void SetProgress(int count, int required);
    float WidthFor(int count, int required) const;

    Ref<RemainedTimePresenter> eventRemainedTimePresenter;
    Ref<Node> rewardPresenterParentTransform;
    Ref<Node> progressBarParentRectTransform;
    Ref<Node> progressBarRectTransform;
    Ref<TextAdapter> progressTextAdapter;
    Ref<Node> raycastBlockTransform;
    Vector2 rewardScale{0.5f, 0.5f};
    Vector2 progressBarOffset{25, 10};  // what stays free on the bar's left and right
    float scaleAnimationDuration = 0.5f;
    float punchScaleAnimationValue = 0.5f;
    float animationDelayValue = 0.7f;

    Question<TimeSpan> remainedTime;
    Delegate<> onClick;
    Delegate<bool> onUpdateComplete;
    Ref<BaseRewardPresentation> rewardPresentation;
    std::unique_ptr<Reward> shownReward;
};
