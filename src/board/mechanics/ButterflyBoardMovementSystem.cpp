/*
 * Runs the climb of the butterflies and tells tile sources when new ones may appear. The
 * determiner starts the climb when a move is counted, and the movement system then advances it
 * frame by frame. When it ends, a flag is raised that the generation condition reads until the
 * next Update clears it.
 */
#include "board/mechanics/ButterflyBoardMovementSystem.h"

#include "board/model/components/MechanicProperties.h"

ButterflyBoardMovementSystem::ButterflyBoardMovementSystem(GameplayController& gameplayController)
    : ClimbingSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<ButterflyMovementPresentationHandler>()) {}

void ButterflyBoardMovementSystem::OnActivated() {
    ClimbingSystem::OnActivated();
    justFinishedButterflyMovement = false;
}

void ButterflyBoardMovementSystem::Update(float dt) {
    // Must come before ProcessMovement, which can finish within this very call, for instance when
    // no butterfly is on top, and raise the flag again.
    justFinishedButterflyMovement = false;
    ProcessMovement();
}

void ButterflyBoardMovementSystem::Move(const std::vector<MovementGroup>& groups,
                                        Delegate<const MovementGroup&> onMoveCompleted, Delegate<> onCompleted) {
    presentationHandler->Move(groups, onMoveCompleted, onCompleted);
}

ButterflyBoardMovementStateDeterminer::ButterflyBoardMovementStateDeterminer(GameplayController& gameplayController)
    : MechanicSystem(gameplayController) {
    SleepUnlessWritten(userMovementData);
}

void ButterflyBoardMovementStateDeterminer::Update(float dt) {
    if (IsMoveCounted()) movementSystem->StartProcessing();
}

bool ButterflyTileSourceGenerationCondition::IsSatisfied(const CellStack& cellStack,
                                                         GameplayController& gameplayController) const {
    const Ptr<ButterflyBoardMovementSystem> movementSystem =
        gameplayController.GetSystem<ButterflyBoardMovementSystem>();
    // Boards without the movement system never satisfy the condition.
    if (!movementSystem || !movementSystem->JustFinishedButterflyMovement()) return false;
    return QueryUtilities::IsFullyFree(cellStack) &&
           (!QueryUtilities::HasAnyTile(cellStack) ||
            QueryUtilities::TopTile(cellStack).GetValue<TileButterflyMechanicProperties>().canButterflyBeGeneratedOn);
}
