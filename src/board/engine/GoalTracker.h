#pragma once

#include "board/model/components/Goals.h"
#include "foundation/base/EventManager.h"
#include "kit/Signal.h"

// Counts what was gathered for one goal of the level.
class GoalTracker : public virtual Living {
  public:
    GoalTracker(const GoalTargetType& goalType, int goalAmount);

    void TrackDestruction(const GoalObject& object);
    void TrackGeneration(const SpreadingGoalObject& object);

    int RemainingAmount() const { return goalAmount - gatheredAmount; }
    int CurrentAmount() const { return gatheredAmount; }
    bool IsGoalReached() const { return gatheredAmount >= goalAmount; }
    void SetRemainingAmount(int amount) { gatheredAmount = goalAmount - amount; }  // raises no event

    const GoalTargetType& goalType;
    const int goalAmount;
    Signal<> onGatheredAmountIncreasedEvent;
    Signal<> onGatheredAmountDecreasedEvent;

  private:
    EventManager& eventManager;
    int gatheredAmount = 0;
};

struct GoalTargetEvent : GameEvent {
    explicit GoalTargetEvent(GoalTracker& goalTracker) : goalTracker(goalTracker) {}

    GoalTracker& goalTracker;
};
// These tell about the amount that is left to gather: it has decreased, it has increased, or nothing is left.
struct GoalTargetDecreasedEvent : GoalTargetEvent {
    using GoalTargetEvent::GoalTargetEvent;
};
struct GoalTargetIncreasedEvent : GoalTargetEvent {
    using GoalTargetEvent::GoalTargetEvent;
};
struct GoalTargetReachedEvent : GoalTargetEvent {
    using GoalTargetEvent::GoalTargetEvent;
};
