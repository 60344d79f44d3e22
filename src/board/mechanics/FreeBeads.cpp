#include "board/mechanics/FreeBeads.h"

#include <algorithm>

FreeBeads::FreeBeads(GameplayController& gameplayController)
    : rainbowActivationData(*gameplayController.FrameCenteredBlackBoard().GetComponent<RainbowActivationData>()),
      powerUpActivationData(*gameplayController.FrameCenteredBlackBoard().GetComponent<PowerUpActivationData>()) {}

bool FreeBeads::Contain(const CellStack& cellStack) const {
    if (!QueryUtilities::HasTileOnTop<ColoredBead>(cellStack) || !QueryUtilities::IsFullyFree(cellStack)) return false;
    const auto isHere = [&](const auto& stack) { return stack.Get() == &cellStack; };
    return !rainbowActivationData.tileStackHits.contains(cellStack.CurrentTileStack()) &&
           std::ranges::none_of(rainbowActivationData.delayedCellStackHits, isHere, &DelayedCellHitData::cellStack) &&
           std::ranges::none_of(powerUpActivationData.affectedCellStacks, isHere);
}
