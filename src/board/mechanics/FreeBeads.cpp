/*
 * Tells whether a bead is free to be taken, first by the state of its cell and then by what the
 * current frame has in store for it. The frame's data is read through references at each call, so
 * an answer holds only until another system writes to it.
 */
#include "board/mechanics/FreeBeads.h"

#include <algorithm>

FreeBeads::FreeBeads(GameplayController& gameplayController)
    : rainbowActivationData(*gameplayController.FrameCenteredBlackBoard().GetComponent<RainbowActivationData>()),
      powerUpActivationData(*gameplayController.FrameCenteredBlackBoard().GetComponent<PowerUpActivationData>()),
      destructionData(*gameplayController.FrameCenteredBlackBoard().GetComponent<DestructionData>()) {}

bool FreeBeads::Contain(const CellStack& cellStack) const {
    if (!QueryUtilities::HasTileOnTop<ColoredBead>(cellStack) || !QueryUtilities::IsFullyFree(cellStack)) return false;
    const auto isHere = [&](const auto& stack) { return stack.Get() == &cellStack; };
    // Finds a tile that is due for destruction but still has this stack as its parent.
    const auto layOnIt = [&](Ptr<Tile> tile) { return tile->Parent() == cellStack.CurrentTileStack(); };
    // Rainbow hits are recorded by tile stack, but delayed hits and power-up targets by cell
    // stack, hence the different comparisons.
    return !rainbowActivationData.tileStackHits.contains(cellStack.CurrentTileStack()) &&
           std::ranges::none_of(rainbowActivationData.delayedCellStackHits, isHere, &DelayedCellHitData::cellStack) &&
           std::ranges::none_of(powerUpActivationData.affectedCellStacks, isHere) &&
           std::ranges::none_of(destructionData.tilesToDestroy, layOnIt);
}
