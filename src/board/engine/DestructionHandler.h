#pragma once

#include "board/engine/HitHandler.h"
#include "kit/Delegate.h"
#include "kit/Living.h"

class Cell;
class Tile;

// Brings destroyed pieces to where they are collected, such as the counter of a goal. The first handler that wants a
// piece gets it. A piece that no handler wants simply vanishes. A mechanic adds its own handler in the constructor of
// its system:
//
//     gameplayController.Shared<MechanicDestructionHandlers>().Add<TableClothTargetGatheringDestructionHandler>();
class DestructionHandler : public virtual Living {
  public:
    virtual void Initialize() {}  // when the level starts
    virtual void Clear() {}       // before the destructions of each frame

    // Returns false if the handler does not want the piece. Otherwise onLeft is called once, when the tile has left its
    // square.
    virtual bool TryTake(Tile& tile, const Delegate<>& onLeft) = 0;
    virtual bool TryTakeCell(Cell& cell) { return false; }
};

using MechanicDestructionHandlers = MechanicHandlers<DestructionHandler>;
