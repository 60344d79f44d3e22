/*
 * Adds the pieces still in flight to what the tracker lacks, and shows the sum. Changes of the
 * tracker and of the flights both end in UpdateRemainingAmount, which also plays the reactions.
 * Setup must come first, as it supplies the tracker.
 */
#include "board/view/hud/GoalPresenter.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GoalPresenter, Base> named("Zoror3.Presentation.Gameplay.GoalPresenter");

void GoalPresenter::Setup(Ptr<Node> goalIcon, GoalTracker& tracker) {
    goalTracker = tracker;
    if (goalIcon) goalIcon->Copy(*targetItemContainer).SetActive(true);
    // The rules have now counted the departed pieces, so IsMissingAny must not subtract them
    // again.
    increases = tracker.onGatheredAmountIncreasedEvent.Connect(*this, [this] {
        departedInThisFrame = 0;
        UpdateRemainingAmount();
    });
    decreases = tracker.onGatheredAmountDecreasedEvent.Connect(*this, &GoalPresenter::UpdateRemainingAmount);
    remainGoalText->SetText(std::to_string(RemainingAmount()));
}

void GoalPresenter::ChangePendingGatherings(int change) {
    pendingGatherings += change;
    UpdateRemainingAmount();
}

void GoalPresenter::UpdateRemainingAmount() {
    const int remaining = RemainingAmount();
    remainGoalText->SetText(std::to_string(remaining));
    // Reactions play only on crossing zero: tracker 0 with one piece in flight is 1, and its
    // landing reaches the goal.
    if (isReached == (remaining < 1)) return;
    isReached = !isReached;
    (isReached ? onGoalReached : resetGoalReached)();
}

void GoalPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("targetItemContainer", targetItemContainer);
    field("collectItemParticle", collectItemParticle);
    field("remainGoalText", remainGoalText);
    field("onGoalReached", onGoalReached);
    field("resetGoalReached", resetGoalReached);
}
