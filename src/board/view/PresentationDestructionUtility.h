#pragma once

#include "kit/Delegate.h"

class Cell;
class HitableCellAttachment;
class Tile;

// Views leave the board only through these functions when their model is destroyed: they show the last hit, then go.
namespace PresentationDestructionUtility {

void Destroy(Tile& tile, Delegate<> onComplete);
void Destroy(Cell& cell, Delegate<> onComplete = {});
void Destroy(HitableCellAttachment& attachment, Delegate<> onComplete = {});

}  // namespace PresentationDestructionUtility
