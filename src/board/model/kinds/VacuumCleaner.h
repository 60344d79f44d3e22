#pragma once

#include "board/model/Direction.h"
#include "board/model/Tile.h"
#include "board/model/TileColor.h"
#include "kit/Signal.h"

// Collects beads of its colour, and then sets off across the board. Hits do not affect it.
class VacuumCleaner : public Tile {
  public:
    VacuumCleaner(TileColor targetColor, int targetNumber, Direction direction, int priority)
        : targetColor(targetColor), targetNumber(targetNumber), direction(direction), priority(priority) {}

    int CurrentFill() const { return fillNumber; }
    void IncreaseFill(int number) {
        fillNumber += number;
        onFillChanged.Raise(fillNumber);
    }
    bool IsFilled() const { return fillNumber >= targetNumber; }

    const TileColor targetColor;
    const int targetNumber;
    const Direction direction;
    const int priority;  // the cleaner with the lowest priority is filled first
    Signal<int> onFillChanged;

  protected:
    bool InteralDoesAcceptDirectHit(HitCause) const override { return false; }
    bool InteralDoesAcceptSideHit(HitCause) const override { return false; }

  private:
    int fillNumber = 0;
};
