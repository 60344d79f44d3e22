#pragma once

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

class CellStack;
class ExplosiveTile;
class Tile;
class Type;

class RainbowGenerationPresentationHandler : public PresentationHandler {
  public:
    // From an explosive that left the board to the meter.
    virtual void HandleEnergyFlow(ExplosiveTile& tile, Delegate<> onCompleted) = 0;
    // From the meter to the square where a new tile of this kind will stand.
    virtual void MoveTo(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) = 0;
    // So many special pieces set each other off, beginning with this one.
    virtual void HandleCombo(Tile& tile, int comboNumber) = 0;
};
