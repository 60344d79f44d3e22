#pragma once

class GameplayController;
class GoalTargetType;

// Whether something holds at the moment.
class GameplayCondition {
  public:
    virtual ~GameplayCondition() = default;

    virtual bool IsSatisfied(const GameplayController& gameplayController) const = 0;
};

class AlwaysTrueGamepleplayCondition : public GameplayCondition {
  public:
    bool IsSatisfied(const GameplayController&) const override { return true; }
};

// Also for a goal that the level does not have.
class GoalNotReachedGameplayCondition : public GameplayCondition {
  public:
    explicit GoalNotReachedGameplayCondition(const GoalTargetType& goalTarget) : goalTarget(goalTarget) {}

    bool IsSatisfied(const GameplayController& gameplayController) const override;

  private:
    const GoalTargetType& goalTarget;
};
