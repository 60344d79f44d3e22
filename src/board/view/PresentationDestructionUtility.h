#pragma once

#include "kit/Delegate.h"

class Cell;
class HitableCellAttachment;
class Tile;

// These show the last hit on something that was destroyed, and then take its view off the board.
namespace PresentationDestructionUtility {

void Destroy(Tile& tile, Delegate<> onComplete);
void Destroy(Cell& cell, Delegate<> onComplete = {});
void Destroy(HitableCellAttachment& attachment, Delegate<> onComplete = {});

}  // namespace PresentationDestructionUtility
