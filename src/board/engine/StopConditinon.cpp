#include "board/engine/StopConditinon.h"

#include "board/engine/Records.h"

MovementStopCondition::MovementStopCondition(GameplayController& gameplayController, int maxMoves)
    : userMovementData(*gameplayController.FrameCenteredBlackBoard().GetComponent<UserMovementData>()),
      movesToAddData(*gameplayController.FrameCenteredBlackBoard().GetComponent<MovesToAddData>()),
      remainingMoves(maxMoves) {}

void MovementStopCondition::Update(float dt) {
    if (userMovementData.moves != 0 || movesToAddData.amount != 0)
        AddExtraMove(movesToAddData.amount - userMovementData.moves);
}

void MovementStopCondition::AddExtraMove(int moves) {
    remainingMoves += moves;
    remainingMovesChanged.Raise(remainingMoves);
}
