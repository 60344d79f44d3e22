/*
 * Grows the buds whose cells are being hit and lets the others shrink when a move is counted. The
 * constructor gathers the buds that are not yet fully grown, and ProcessGrowth takes a bud off
 * that list for good once it is complete. ProcessGrowth has to run before ProcessShrinking, which
 * spares the buds noted in grownLilyPads.
 */
#include "board/mechanics/LilyPadBudGrowthSystem.h"

#include <algorithm>

LilyPadBudGrowthSystem::LilyPadBudGrowthSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController) {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (const Ptr<LilyPadBud> bud = cellStack.GetAttachment<LilyPadBud>(); bud && !bud->IsFullyGrown())
            lilyPadBuds.push_back(bud);
    // Both records are needed: hits make buds grow, and a move without any hit on a bud still has
    // to make it shrink.
    SleepUnlessWritten(appliedHitsData, userMovementData);
}

void LilyPadBudGrowthSystem::Update(float dt) {
    ProcessGrowth();
    if (IsMoveCounted()) ProcessShrinking();
}

// A cell that is hit twice lets its bud grow twice.
void LilyPadBudGrowthSystem::ProcessGrowth() {
    // Cleared even if there are no hits, or a bud that grew in an earlier frame would be spared
    // again.
    grownLilyPads.clear();
    for (Ptr<Cell> cell : appliedHitsData.cellsStartedBeingHit) {
        const Ptr<LilyPadBud> bud = cell->Parent()->GetAttachment<LilyPadBud>();
        // This is checked for each hit, so if the first of two hits completes the bud, the second
        // is ignored.
        if (!bud || bud->IsFullyGrown()) continue;
        bud->Grow();
        grownLilyPads.push_back(bud);
        // ProcessShrinking goes through lilyPadBuds alone, so a bud taken off here can't shrink
        // any more. The loop runs over cells, not over this list, so erasing doesn't disturb it.
        if (bud->IsFullyGrown()) std::erase(lilyPadBuds, bud);
    }
}

void LilyPadBudGrowthSystem::ProcessShrinking() {
    for (Ptr<LilyPadBud> bud : lilyPadBuds) {
        const bool hasGrown = std::ranges::find(grownLilyPads, bud) != grownLilyPads.end();
        // A bud that is about to be hit is spared too, since it would otherwise shrink just before
        // it grows.
        if (!hasGrown && !bud->IsFullyShrunk() &&
            !QueryUtilities::IsGoingToBeHit(*bud->Owner(), gameBoard.GetCellStackBoard()))
            bud->Shrink();
    }
}
