/*
 * Moves the ladybugs up after a counted move and takes away those that have arrived at the top.
 * Update starts a climb while the base class waits for a move, and handles removal and movement
 * while it is processing. After each movement the positions are recorded, and DoesClimb compares
 * them with the current ones. The counts and the request for new ladybugs live in
 * LadyBugGenerationSystem.
 */
#include "board/mechanics/LadyBugMovementSystem.h"

#include "board/model/kinds/Grounds.h"

LadyBugMovementSystem::LadyBugMovementSystem(GameplayController& gameplayController)
    : ClimbingSystem(gameplayController),
      ladyBugGenerationSystem(gameplayController.GetSystem<LadyBugGenerationSystem>()),
      presentationHandlerPort(gameplayController.GetPresentationHandler<LadyBugPresentationHandlerPort>()) {
    UpdateInBoardLadyBugsPosition();
}

void LadyBugMovementSystem::Update(float dt) {
    if (IsMoveCounted() && CurrentState() == State::WaitingForUserMovement) {
        StartProcessing();
        // Each climb asks for new ladybugs. Remove takes the request back if one flew away in the
        // same turn.
        ladyBugGenerationSystem->SetShouldGenerateForNextTurn(true);
    } else if (CurrentState() == State::ProcessingMovement) {
        // Comes first, so that departing ladybugs are locked before the movement is processed.
        ProcessRemovableLadyBugs();
        ProcessMovement();
    }
}

bool LadyBugMovementSystem::DoesClimb(const CellStack& cellStack) const {
    const auto recorded = inBoardLadyBugs.find(&QueryUtilities::TopTile(cellStack));
    // A ladybug without a record is new and may climb. One recorded at (3, 4) that is now at (3,
    // 5) stays for this turn. The end of the movement then records (3, 5), so it can climb in the
    // next one.
    return recorded == inBoardLadyBugs.end() || recorded->second == cellStack.Position();
}

void LadyBugMovementSystem::Move(const std::vector<MovementGroup>& groups,
                                 Delegate<const MovementGroup&> onMoveCompleted, Delegate<> onCompleted) {
    presentationHandlerPort->Move(groups, onMoveCompleted, onCompleted);
}

void LadyBugMovementSystem::ProcessRemovableLadyBugs() {
    // The flag keeps a second removal from starting with the same ladybugs while the first is
    // still being shown.
    if (isAlreadyProcessingRemovableLadyBugs || !IsBoardStable()) return;
    const std::vector<Ptr<LadyBug>> ladyBugs = DetermineLadyBugsToRemove();
    if (ladyBugs.empty()) return;
    isAlreadyProcessingRemovableLadyBugs = true;
    for (Ptr<LadyBug> ladyBug : ladyBugs) ActionUtilites::Lock<LadyBugMovementKeyType>(*ladyBug->Parent());
    presentationHandlerPort->RemoveLadyBugs(ladyBugs, Delegate<>(*this, [this, ladyBugs] { Remove(ladyBugs); }));
}

std::vector<Ptr<LadyBug>> LadyBugMovementSystem::DetermineLadyBugsToRemove() const {
    std::vector<Ptr<LadyBug>> ladyBugs;
    // DoesClimb matters here too: a ladybug that was just moved to the top is not taken away in
    // the same turn.
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (QueryUtilities::HasTileOnTop<LadyBug>(cellStack) && DoesClimb(cellStack) && HasReachedTop(cellStack))
            ladyBugs.push_back(As<LadyBug>(QueryUtilities::TopTile(cellStack)));
    return ladyBugs;
}

// Whether a ladybug here can climb no further. Portals are ignored.
bool LadyBugMovementSystem::HasReachedTop(const CellStack& cellStack) const {
    const Ptr<CellStack> above = gameBoard.DirectionalCellStackOf(cellStack.Position(), Direction::Up);
    // An empty cell ends the climb only if it has no tile stack.
    return !above || QueryUtilities::HasCellOnTop<RiverCell>(*above) ||
           (QueryUtilities::HasCellOnTop<EmptyCell>(*above) && !above->HasTileStack());
}

// These ladybugs do not count for a goal.
void LadyBugMovementSystem::Remove(const std::vector<Ptr<LadyBug>>& ladyBugs) {
    for (Ptr<LadyBug> ladyBug : ladyBugs) {
        TileStack& tileStack = *ladyBug->Parent();
        ActionUtilites::Unlock(tileStack);
        tileStack.Destroy();
        // The gathered count is left as it is, so a later turn may bring a replacement.
        ladyBugGenerationSystem->ReduceInBoardCount();
    }
    isAlreadyProcessingRemovableLadyBugs = false;
    ladyBugGenerationSystem->SetShouldGenerateForNextTurn(false);
}

void LadyBugMovementSystem::UpdateInBoardLadyBugsPosition() {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (QueryUtilities::HasTileOnTop<LadyBug>(cellStack))
            inBoardLadyBugs[&QueryUtilities::TopTile(cellStack)] = cellStack.Position();
}
