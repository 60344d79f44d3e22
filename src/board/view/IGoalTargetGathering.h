#pragma once

// For views that look otherwise on their way to a goal's counter.
class IGoalTargetGathering {
  public:
    virtual ~IGoalTargetGathering() = default;
    virtual void OnGoalTargetGathering() = 0;
};
