#include "board/engine/GoalTracker.h"

GoalTracker::GoalTracker(const GoalTargetType& goalType, int goalAmount)
    : goalType(goalType), goalAmount(goalAmount), eventManager(Events()) {}

void GoalTracker::TrackDestruction(const GoalObject& object) {
    if (IsGoalReached() || !goalType.Includes(object)) return;
    ++gatheredAmount;
    onGatheredAmountIncreasedEvent.Raise();
    eventManager.Propagate(GoalTargetDecreasedEvent(*this), this);
    if (IsGoalReached()) eventManager.Propagate(GoalTargetReachedEvent(*this), this);
}

void GoalTracker::TrackGeneration(const SpreadingGoalObject& object) {
    if (!goalType.Includes(object)) return;
    --gatheredAmount;
    onGatheredAmountDecreasedEvent.Raise();
    eventManager.Propagate(GoalTargetIncreasedEvent(*this), this);
}
