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

// Whoever is quick makes two moves with the last one.
void MovementStopCondition::AddExtraMove(int moves) {
    remainingMoves = std::max(remainingMoves + moves, 0);
    remainingMovesChanged.Raise(remainingMoves);
}
