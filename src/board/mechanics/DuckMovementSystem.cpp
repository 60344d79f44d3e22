/*
 * After a counted move, gathers the ducks on the board and has the base class move them; otherwise
 * it does nothing.
 */
#include "board/mechanics/DuckMovementSystem.h"

DuckMovementSystem::DuckMovementSystem(GameplayController& gameplayController)
    : SwimmingSystem(gameplayController),
      presentationHandler(gameplayController.GetPresentationHandler<DuckMovementPresentationHandler>()) {
    SleepUnlessWritten(userMovementData);
}

void DuckMovementSystem::Update(float dt) {
    if (!IsMoveCounted()) return;
    auto ducks = QueryUtilities::ExtractTiles<Duck>(gameBoard.leftToRightTopDownCellStackArray);
    // A duck that is ready to drop its items stays in its cell.
    std::erase_if(ducks, [](Ptr<Duck> duck) { return duck->ShouldGetReadyForGeneration(); });
    MoveSwimmers(ducks);
}
