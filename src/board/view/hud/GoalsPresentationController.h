#pragma once

#include <vector>

#include "board/engine/GameplayController.h"
#include "board/view/hud/GoalPresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Delegate.h"
#include "ui/level/GoalTypeMoldeDatabase.h"

// Shows the level's goals in their order, each with a counter.
class GoalsPresentationController : public Base {
  public:
    void Setup(GameplayController& gameplayController);
    void SetupGoalCounterFor(GoalTracker& goalTracker);  // throws for a second goal of the same kind

    Ptr<GoalPresenter> FindPresenterFor(const GoalObject& goalObject) const;      // the first that counts it
    GoalPresenter& GoalPresenterFor(const GoalTargetType& goalTargetType) const;  // throws when there is none
    const std::vector<Ref<GoalPresenter>>& GoalPresenters() const { return goalPresenters; }

    void Disappear(Delegate<> onCompleted);
    void OnDisappearCompleted();  // called by the template at the end of its animation

    void Describe(Fields& field) override;

  private:
    Ptr<GoalPresenter> Find(const GoalTargetType& goalTargetType) const;

    Ref<Node> goalCounterMolde;
    Ref<GoalTypeMoldeDatabase> goalTypeMoldeDatabase;
    Ref<Node> goalsContainer;
    Reaction onDisappear;
    std::vector<Ref<GoalPresenter>> goalPresenters;
    Delegate<> onDisappearCompleted;
};
