/*
 * Adds up the swaps and activations that succeeded in a frame and announces them as the player's
 * moves.
 */
#include "board/engine/UserMovementManagementSystem.h"

#include "board/engine/Records.h"

UserMovementManagementSystem::UserMovementManagementSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      successfulSwapsData(GetFrameData<SuccessfulSwapsData>()),
      successfulUserActivationData(GetFrameData<SuccessfulUserActivationData>()),
      userMovementData(GetFrameData<UserMovementData>()),
      eventManager(Events()) {
    SleepUnlessWritten(successfulSwapsData, successfulUserActivationData);
}

void UserMovementManagementSystem::Update(float dt) {
    const std::size_t moves = successfulUserActivationData.targets.size() + successfulSwapsData.data.size();
    if (moves == 0) return;
    // Written before the event, so that listeners can read it. Two swaps and one activation give 3
    // moves, but a single event.
    userMovementData.moves = static_cast<int>(moves);
    eventManager.Propagate(UserMovedEvent(), this);
}
