#pragma once

#include "board/engine/StopConditinon.h"
#include "foundation/platform/Base.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"
#include "runtime/templates/Reaction.h"
#include "ui/TextAdapter.h"

class ExtraMoveFlowEffect;

// Shows what is left before the level ends.
class StopConditionPresenter : public Base {
  public:
    virtual void Setup(StopConditinon& stopCondition) = 0;
};

// The moves. Those that fly here from the board count when they arrive; those that the win sequence turns into special
// pieces are gone at once.
class MovementStopConditionPresenter : public StopConditionPresenter {
  public:
    void Setup(StopConditinon& stopCondition) override;

    // A tile at this place of the board brings so many moves, which the rules count already.
    void HandleExtraMovesEffect(Vector3 from, int moveAmount);
    void ReduceRemainingMoves(int amount);

    void Describe(Fields& field) override;

  private:
    void UpdateRemainingMoves(int remainingMoveAmount);
    void ChangePendingMoves(int change);

    Ref<TextAdapter> remainMoveText;
    Ref<Node> extraMoveFlowEffect;
    Ref<Node> effectTarget;
    Reaction onRemainingMovesDecreased;
    Ref<Rig> remainMoveTextAnimation;
    Ptr<MovementStopCondition> movementStopCondition;
    Connection changes;
    int pendingMoves = 0;  // counted by the rules, and not shown yet
    Ref<SoundSource> fewMovesLeft;
    bool areFewLeft = true;  // nobody is warned of how a level begins
};

class TimeStopConditionPresenter : public StopConditionPresenter {
  public:
    void Setup(StopConditinon& stopCondition) override;
    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    Ref<TextAdapter> remainingTimeText;
    Ptr<TimeStopCondition> timeStopCondition;
    int shownSeconds = -1;
};

// Shows the first of the level's conditions that can be shown.
class StoppingConditionPresentationController : public Base {
  public:
    void Setup(GameplayController& gpc);
    MovementStopConditionPresenter& MovementPresenter() const { return *movementStopConditionPresenter; }

    void Describe(Fields& field) override;

  private:
    Ptr<StopConditionPresenter> PresenterOf(const StopConditinon& stopCondition) const;

    Ref<MovementStopConditionPresenter> movementStopConditionPresenter;
    Ref<TimeStopConditionPresenter> timeStopConditionPresenter;
};
