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

// Shows how many moves are left. Extra moves that fly here from the board count when they arrive. Those that the win
// sequence turns into special pieces disappear at once.
class MovementStopConditionPresenter : public StopConditionPresenter {
  public:
    void Setup(StopConditinon& stopCondition) override;

    // Lets extra moves fly here from a tile at this place. The rules count them already.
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
    // Counted by the rules, but not shown: extra moves on their way here, and moves that the win sequence has taken.
    int pendingMoves = 0;
    Ref<SoundSource> fewMovesLeft;
    bool areFewLeft = true;  // true at first, so that a level that begins with few moves gives no warning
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

// Shows the first of the level's stop conditions that has a presenter.
class StoppingConditionPresentationController : public Base {
  public:
    void Setup(GameplayController& gameplayController);
    MovementStopConditionPresenter& MovementPresenter() const { return *movementStopConditionPresenter; }

    void Describe(Fields& field) override;

  private:
    Ptr<StopConditionPresenter> PresenterOf(const StopConditinon& stopCondition) const;

    Ref<MovementStopConditionPresenter> movementStopConditionPresenter;
    Ref<TimeStopConditionPresenter> timeStopConditionPresenter;
};
