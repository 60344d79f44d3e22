#include "board/engine/StopConditinon.h"

#include <algorithm>

#include "board/engine/Records.h"

MovementStopCondition::MovementStopCondition(GameplayController& gameplayController, int maxMoves)
    : userMovementData(*gameplayController.FrameCenteredBlackBoard().GetComponent<UserMovementData>()),
      movesToAddData(*gameplayController.FrameCenteredBlackBoard().GetComponent<MovesToAddData>()),
      remainingMoves(maxMoves) {}

void MovementStopCondition::Update(float dt) {
    if (userMovementData.moves != 0 || movesToAddData.amount != 0)
        AddExtraMove(movesToAddData.amount - userMovementData.moves);
}

// A quick player can make two moves when only one is left, but the count never falls below zero.
void MovementStopCondition::AddExtraMove(int moves) {
    remainingMoves = std::max(remainingMoves + moves, 0);
    remainingMovesChanged.Raise(remainingMoves);
}
