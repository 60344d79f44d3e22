#pragma once

#include "board/engine/GameplayController.h"
#include "kit/Signal.h"

struct MovesToAddData;
struct UserMovementData;

// Something that ends the level when it runs out, such as the player's moves. Stop conditions live in the level's
// memory.
class StopConditinon : public virtual Living {
  public:
    virtual void Update(float dt) {}
    virtual bool IsSatisfied() const = 0;
    virtual void AddExtraMove(int moves) {}  // the player continues with more moves
};

class MovementStopCondition : public StopConditinon {
  public:
    MovementStopCondition(GameplayController& gameplayController, int maxMoves);

    void Update(float dt) override;
    bool IsSatisfied() const override { return remainingMoves < 1; }

    int RemainingMovements() const { return remainingMoves; }
    void AddExtraMove(int moves) override;

    Signal<int> remainingMovesChanged;

  private:
    UserMovementData& userMovementData;
    MovesToAddData& movesToAddData;
    int remainingMoves;
};

class TimeStopCondition : public StopConditinon {
  public:
    explicit TimeStopCondition(float seconds) : remainingTime(seconds) {}

    void Update(float dt) override { remainingTime -= dt; }
    bool IsSatisfied() const override { return remainingTime <= 0; }
    float RemainingTime() const { return remainingTime; }

  private:
    float remainingTime;
};
