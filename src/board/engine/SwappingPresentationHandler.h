#pragma once

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

class CellStack;

class SwappingPresentationHandler : public virtual PresentationHandler {
  public:
    // Moves the tiles of each square to the other one, where they stand only after the answer. Either may have none.
    virtual void HandleSwap(CellStack& origin, CellStack& destination, Delegate<> onComplete) = 0;
};
