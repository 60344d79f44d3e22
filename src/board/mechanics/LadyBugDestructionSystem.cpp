/*
 * Destroys the ladybugs that lie on top of a sink and reports them to LadyBugGenerationSystem,
 * which keeps the counts. The constructor remembers the squares with a sink, and Update looks at
 * them again only after the board's revision has changed.
 */
#include "board/mechanics/LadyBugDestructionSystem.h"

#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/model/kinds/Markers.h"

LadyBugDestructionSystem::LadyBugDestructionSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController) {
    for (CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (cellStack.HasAttachment<LemonadeSink>()) sinkCellStacks.push_back(cellStack);
}

void LadyBugDestructionSystem::Start() {
    ladyBugGenerationSystem = gameplayController.GetSystem<LadyBugGenerationSystem>();
    DeactivateIfDone();
}

bool LadyBugDestructionSystem::HasWork() const {
    return !sinkCellStacks.empty() && CanLadyBugsAppear(gameplayController);
}

void LadyBugDestructionSystem::Update(float dt) {
    if (seenRevision == gameBoard.Activity().revision) return;
    seenRevision = gameBoard.Activity().revision;
    for (Ptr<CellStack> sink : sinkCellStacks) {
        const Ptr<TileStack> tileStack = sink->CurrentTileStack();
        // A locked ladybug is left alone and looked at again after the next change of the board.
        if (!QueryUtilities::HasTileOnTop<LadyBug>(tileStack) || !QueryUtilities::IsFree(*tileStack)) continue;
        UnlockAndDestroy(tileStack->Top(), destructionData);
        // With 3 on the board and 2 gathered, the counts become 2 and 3. Their sum, which is held
        // against the level's maximum, stays 5.
        ladyBugGenerationSystem->ReduceInBoardCount();
        ladyBugGenerationSystem->IncreaseGatheredLadyBugsCount();
        ladyBugGenerationSystem->SetShouldGenerateForNextTurn(false);
    }
}
