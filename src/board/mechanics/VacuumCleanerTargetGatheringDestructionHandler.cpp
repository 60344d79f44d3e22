/*
 * Directs beads to the vacuum cleaners that still need them. Initialize builds a list of unfilled
 * cleaners sorted by priority, and TryTake gives a bead to the first one of its colour. A bead is
 * counted off when it is taken, but the cleaner's fill rises only when the gathering is over.
 */
#include "board/mechanics/VacuumCleanerTargetGatheringDestructionHandler.h"

#include <algorithm>

#include "board/engine/Gatherings.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/VacuumCleaner.h"

VacuumCleanerTargetGatheringDestructionHandler::VacuumCleanerTargetGatheringDestructionHandler(
    GameplayController& gameplayController)
    : gameBoard(gameplayController.GetGameBoard()),
      gatherings(gameplayController.Shared<Gatherings>()),
      presentationHandler(
          gameplayController.GetPresentationHandler<VacuumCleanerTargetGatheringPresentationHandler>()) {}

// Run this once, before the first TryTake, because it adds to the list without emptying it.
void VacuumCleanerTargetGatheringDestructionHandler::Initialize() {
    for (Ptr<VacuumCleaner> vacuumCleaner :
         QueryUtilities::ExtractTiles<VacuumCleaner>(gameBoard.leftToRightTopDownCellStackArray)) {
        if (vacuumCleaner->IsFilled()) continue;  // it needs no more beads
        const auto isBefore = [](int priority, const Target& target) {
            return priority < target.vacuumCleaner->priority;
        };
        // upper_bound inserts behind equal priorities, so those cleaners keep their board order.
        // With a target of 10 and a fill of 4, 6 are missing.
        targets.insert(std::upper_bound(targets.begin(), targets.end(), vacuumCleaner->priority, isBefore),
                       {vacuumCleaner.Get(), vacuumCleaner->targetNumber - vacuumCleaner->CurrentFill()});
    }
}

bool VacuumCleanerTargetGatheringDestructionHandler::TryTake(Tile& tile, const Delegate<>& onLeft) {
    const Ptr<ColoredBead> bead = As<ColoredBead>(tile);
    if (!bead || !bead->IsClean()) return false;
    const auto target = std::find_if(targets.begin(), targets.end(), [&](const Target& each) {
        return each.vacuumCleaner->targetColor == bead->componentCache.colorComponent->color;
    });
    if (target == targets.end()) return false;

    // Fetched before the erase, which invalidates the iterator.
    VacuumCleaner& vacuumCleaner = *target->vacuumCleaner;
    // Counting beads still on their way keeps a cleaner from being promised too many.
    if (--target->missing <= 0) targets.erase(target);
    presentationHandler->Gather(tile, vacuumCleaner, onLeft,
                                gatherings.Await({vacuumCleaner, [&vacuumCleaner] { vacuumCleaner.IncreaseFill(1); }}));
    return true;
}
