#pragma once

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

class CellStack;

class SwappingPresentationHandler : public virtual PresentationHandler {
  public:
    // Shows the tiles of each square moving to the other one. On the board, they are only swapped after onComplete.
    // Either square may have no tiles.
    virtual void HandleSwap(CellStack& origin, CellStack& destination, Delegate<> onComplete) = 0;
};
