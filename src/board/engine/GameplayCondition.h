#pragma once

class GameplayController;
class GoalTargetType;

// A condition that the running level may satisfy or not.
class GameplayCondition {
  public:
    virtual ~GameplayCondition() = default;

    virtual bool IsSatisfied(const GameplayController& gameplayController) const = 0;
};

class AlwaysTrueGamepleplayCondition : public GameplayCondition {
  public:
    bool IsSatisfied(const GameplayController&) const override { return true; }
};

// Also satisfied if the level does not have this goal.
class GoalNotReachedGameplayCondition : public GameplayCondition {
  public:
    explicit GoalNotReachedGameplayCondition(const GoalTargetType& goalTarget) : goalTarget(goalTarget) {}

    bool IsSatisfied(const GameplayController& gameplayController) const override;

  private:
    const GoalTargetType& goalTarget;
};
