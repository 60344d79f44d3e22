#include "board/mechanics/GasCylinderStopCondition.h"

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Countdowns.h"

bool GasCylinderStopCondition::IsSatisfied() const {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray) {
        const Ptr<GasCylinder> gasCylinder = QueryUtilities::FindTile<GasCylinder>(cellStack);
        if (gasCylinder && gasCylinder->CurrentCountdown() < 1 && QueryUtilities::IsFullyFree(cellStack)) return true;
    }
    return false;
}

void GasCylinderStopCondition::AddExtraMove(int moves) {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (const Ptr<GasCylinder> gasCylinder = QueryUtilities::FindTile<GasCylinder>(cellStack))
            gasCylinder->AddCountdown(moves);
}
