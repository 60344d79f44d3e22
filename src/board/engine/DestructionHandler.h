#pragma once

#include "board/engine/HitHandler.h"
#include "kit/Delegate.h"
#include "kit/Living.h"

class Cell;
class Tile;

// Takes destroyed pieces to where they are wanted. The first handler that wants a piece gets it; what nobody wants
// simply vanishes. A mechanic adds its own in the constructor of its system:
//
//     gameplayController.Shared<MechanicDestructionHandlers>().Add<TableClothTargetGatheringDestructionHandler>();
class DestructionHandler : public virtual Living {
  public:
    virtual void Initialize() {}  // when the level starts
    virtual void Clear() {}       // before the destructions of each frame

    // False when the piece is not wanted. Else onLeft is called once, when the tile has left its square.
    virtual bool TryTake(Tile& tile, const Delegate<>& onLeft) = 0;
    virtual bool TryTakeCell(Cell& cell) { return false; }
};

using MechanicDestructionHandlers = MechanicHandlers<DestructionHandler>;
