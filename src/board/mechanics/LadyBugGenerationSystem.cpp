/*
 * Turns free beads into new ladybugs when a turn has asked for it and the board has come to rest.
 * Update checks the limits, TryGenerateLadyBugs chooses and locks the squares and starts the
 * flights, and Place puts in each ladybug as it lands. The player's input stays locked until
 * pendingLadyBugsToCreate, the number of flights still under way, is back at zero.
 */
#include "board/mechanics/LadyBugGenerationSystem.h"

#include <algorithm>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/kinds/Markers.h"

bool CanLadyBugsAppear(const GameplayController& gameplayController) {
    // Ladybugs may still be on the board when the generation has switched itself off.
    return !gameplayController.IsDeactive<LadyBugGenerationSystem>() ||
           QueryUtilities::FindFirstTileInBoard<LadyBug>(gameplayController.GetGameBoard());
}

LadyBugGenerationSystem::LadyBugGenerationSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController),
      tileFactory(ServiceLocator::Find<TileFactory>()),
      creationController(gameplayController.Shared<CreationController>()),
      randomCellStackChooser(gameplayController.Shared<RandomCellStackChooser>()),
      freeBeads(gameplayController.Shared<FreeBeads>()),
      presentationHandlerPort(gameplayController.GetPresentationHandler<LadyBugPresentationHandlerPort>()) {
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        if (QueryUtilities::HasTile<LadyBug>(cellStack)) ++currentInBoardCount;
        if (cellStack.HasAttachment<LadyBugPreventer>() || cellStack.HasAttachment<LemonadeSink>())
            forbiddenCellStacks.insert(cellStack);
    }
    levelStartInBoardMax = currentInBoardCount;
}

void LadyBugGenerationSystem::SetInBoardData(int newInLevelMax, int newInBoardMax) {
    inLevelMax = newInLevelMax;
    // Until this call inLevelMax is -1, which HasWork takes as work to do.
    inBoardMax = newInBoardMax;
    DeactivateIfDone();
}

void LadyBugGenerationSystem::Update(float dt) {
    // The request waits while the board is moving. Once the board rests, it is used up by a single
    // try, even if no ladybug could be made.
    if (!shouldGenerateLadyBugs || !IsBoardAtRest()) return;
    stabilityData.wasStableLastChecked = false;
    if (currentInBoardCount < inBoardMax && currentInBoardCount + gatheredLadyBugsCount < inLevelMax)
        TryGenerateLadyBugs();
    shouldGenerateLadyBugs = false;
}

// With inBoardMax 3, levelStartInBoardMax 4, 2 on the board, none gathered and inLevelMax 3, the
// board has room for 4 - 2 = 2, but the level wants only 3 - 2 = 1 more, so one is made.
int LadyBugGenerationSystem::CountToCreate() const {
    return std::min(std::max(inBoardMax, levelStartInBoardMax) - currentInBoardCount,
                    inLevelMax - currentInBoardCount - gatheredLadyBugsCount);
}

void LadyBugGenerationSystem::TryGenerateLadyBugs() {
    inputControlData.AddLockedBy<LadyBugGenerationKeyType>();
    const std::vector<Ptr<CellStack>> targets =
        randomCellStackChooser.Choose(std::max(CountToCreate(), 0), [this](CellStack& cellStack) {
            return freeBeads.Contain(cellStack) && !forbiddenCellStacks.contains(Ptr(cellStack));
        });
    // Counts all flights before the first one starts. Otherwise a flight that landed at once would
    // unlock the input too early.
    pendingLadyBugsToCreate += static_cast<int>(targets.size());
    for (Ptr<CellStack> target : targets) {
        ActionUtilites::TryLock<LadyBugGenerationKeyType>(target->CurrentTileStack());
        presentationHandlerPort->MoveToBoard(TypeOf<LadyBug>(), *target,
                                             Delegate<>(*this, [this, target] { Place(*target); }));
    }
    // Unlocks the input here if no square was chosen, since Place is not called then.
    TryUnlockInput();
}

// If the bead was destroyed in the meantime, a tile that the player needs may have fallen into its place, for example
// another ladybug. That tile stays, and a later move brings the ladybug that has no room now.
void LadyBugGenerationSystem::Place(CellStack& cellStack) {
    if (!QueryUtilities::HasAnyTile(cellStack) || QueryUtilities::HasTileOnTop<ColoredBead>(cellStack)) {
        creationController.ReplaceTileInBoard(tileFactory.CreateLadyBugTile(), cellStack);
        ++currentInBoardCount;
    }
    // Also counts a flight whose ladybug found no room, or the input would stay locked.
    --pendingLadyBugsToCreate;
    TryUnlockInput();
}

void LadyBugGenerationSystem::TryUnlockInput() {
    if (pendingLadyBugsToCreate < 1) inputControlData.RemoveLockedBy<LadyBugGenerationKeyType>();
}
