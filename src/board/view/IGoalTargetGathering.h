#pragma once

// For views that change their looks when they fly to a goal's counter.
class IGoalTargetGathering {
  public:
    virtual ~IGoalTargetGathering() = default;
    virtual void OnGoalTargetGathering() = 0;
};
