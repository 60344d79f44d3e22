/*
 * Moves the buoyants once per counted move. It gathers those on top of their squares, leaves out
 * the ones generated in the same frame and gives the rest to the base class.
 */
#include "board/mechanics/BuoyantMovementSystem.h"

BuoyantMovementSystem::BuoyantMovementSystem(GameplayController& gameplayController)
    : SwimmingSystem(gameplayController),
      generatedObjectsData(GetFrameData<GeneratedObjectsData>()),
      movementPort(gameplayController.GetPresentationHandler<BuoyantMovementPort>()) {
    SleepUnlessWritten(userMovementData);
}

void BuoyantMovementSystem::Update(float dt) {
    if (!IsMoveCounted()) return;
    // With four buoyants on top, one of them new, three swim.
    auto buoyants = QueryUtilities::ExtractTilesOnTop<Buoyant>(gameBoard.leftToRightTopDownCellStackArray);
    // This move does not count for buoyants that it has just brought.
    std::erase_if(buoyants, [this](Ptr<Buoyant> buoyant) { return generatedObjectsData.tiles.contains(buoyant); });
    MoveSwimmers(buoyants);
}
