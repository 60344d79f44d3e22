#pragma once

#include "board/model/CompositeTile.h"
#include "board/model/components/Goals.h"
#include "kit/Signal.h"

// One of the two kinds of pieces that a table cloth collects. If it is not active, it counts as filled.
class TableClothTargetHandler {
  public:
    TableClothTargetHandler(bool isActive, const GoalTargetType& goalType, int targetNumber)
        : isActive(isActive), goalType(goalType), targetNumber(targetNumber) {}

    int CurrentFill() const { return fillNumber; }
    void IncreaseFill(int number) {
        fillNumber += number;
        onFillChanged.Raise(fillNumber);
    }
    bool IsFilled() const { return !isActive || fillNumber >= targetNumber; }

    const bool isActive;
    const GoalTargetType& goalType;
    const int targetNumber;
    Signal<int> onFillChanged;

  private:
    int fillNumber = 0;
};

// Is removed when it has collected enough. Hits do not affect it.
class TableClothMainTile : public CompositeTile {
  public:
    using TargetHandler = TableClothTargetHandler;

    TableClothMainTile(Size size, TargetHandler& firstTarget, TargetHandler& secondTarget)
        : CompositeTile(size), firstTarget(firstTarget), secondTarget(secondTarget) {}

    bool IsFilled() const { return firstTarget.IsFilled() && secondTarget.IsFilled(); }

    TargetHandler& firstTarget;
    TargetHandler& secondTarget;

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }
};
