/*
 * Collects the gas cylinders whose countdown is below one, at construction and again in updates
 * with a move, so that IsSatisfied has to test just this list. AddExtraMove raises the countdowns
 * on the board and leaves the list alone, which works because IsSatisfied reads the countdown
 * afresh.
 */
#include "board/mechanics/GasCylinderStopCondition.h"

#include <algorithm>

#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/model/kinds/Countdowns.h"

namespace {

template <class Action>
void ForEachGasCylinder(const GameBoard& gameBoard, Action action) {
    for (const CellStack& cellStack : gameBoard.leftToRightTopDownCellStackArray)
        if (const Ptr<GasCylinder> gasCylinder = QueryUtilities::FindTile<GasCylinder>(cellStack)) action(*gasCylinder);
}

}  // namespace

GasCylinderStopCondition::GasCylinderStopCondition(GameplayController& gameplayController)
    : gameBoard(gameplayController.GetGameBoard()),
      userMovementData(*gameplayController.FrameCenteredBlackBoard().GetComponent<UserMovementData>()),
      canAppear(QueryUtilities::CanAppear<GasCylinder>(gameBoard)) {
    // Finds cylinders that start the level with a countdown below one, before there has been a
    // move.
    FindRunOutCylinders();
}

void GasCylinderStopCondition::Update(float dt) {
    // The countdown for the move must already be lowered here, or a cylinder that has just reached
    // zero would be missing from the list.
    if (canAppear && userMovementData.moves > 0) FindRunOutCylinders();
}

void GasCylinderStopCondition::FindRunOutCylinders() {
    runOutCylinders.clear();
    ForEachGasCylinder(gameBoard, [this](GasCylinder& gasCylinder) {
        if (gasCylinder.CurrentCountdown() < 1) runOutCylinders.push_back(&gasCylinder);
    });
}

bool GasCylinderStopCondition::IsSatisfied() const {
    return std::any_of(runOutCylinders.begin(), runOutCylinders.end(), [](const GasCylinder* gasCylinder) {
        const TileStack& tileStack = *gasCylinder->Parent();
        // The list can be older than the board, so a cylinder must still be in a living stack.
        // While that stack is not fully free, the end of the level is put off.
        return gasCylinder->CurrentCountdown() < 1 && !tileStack.IsDestroyed() &&
               tileStack.Stack().contains(*gasCylinder) && QueryUtilities::IsFullyFree(tileStack);
    });
}

void GasCylinderStopCondition::AddExtraMove(int moves) {
    ForEachGasCylinder(gameBoard, [moves](GasCylinder& gasCylinder) {
        // Makes up for moves below zero, so that the cylinder really gets the extra moves. With 5
        // extra moves, a countdown of -2 gets 5 + 2 and becomes 5, while a countdown of 3 gets 5
        // and becomes 8.
        const int movesSinceRunOut = std::max(-gasCylinder.CurrentCountdown(), 0);
        gasCylinder.AddCountdown(moves + movesSinceRunOut);
    });
}
