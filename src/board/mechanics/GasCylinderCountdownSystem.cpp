/*
 * Lowers the countdown of the gas cylinders on the board by one per counted move, and sleeps while
 * userMovementData is not written.
 */
#include "board/mechanics/GasCylinderCountdownSystem.h"

#include "board/model/kinds/Countdowns.h"

GasCylinderCountdownSystem::GasCylinderCountdownSystem(GameplayController& gameplayController)
    : MechanicSystem(gameplayController) {
    SleepUnlessWritten(userMovementData);
}

bool GasCylinderCountdownSystem::HasWork() const { return QueryUtilities::CanAppear<GasCylinder>(gameBoard); }

void GasCylinderCountdownSystem::Update(float dt) {
    if (!IsMoveCounted()) return;
    // There is no stop at zero here, because GasCylinderStopCondition::AddExtraMove reads from
    // values below zero how many moves have passed since then.
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (const Ptr<GasCylinder> gasCylinder = QueryUtilities::FindTile<GasCylinder>(cellStack))
            gasCylinder->DecrementCountdown();
}
