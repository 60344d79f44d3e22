/*
 * Declares the system that turns successful swaps and activations into a move count and an event.
 */
#pragma once

#include "board/engine/GameplaySystem.h"
#include "foundation/base/EventManager.h"

struct SuccessfulSwapsData;
struct SuccessfulUserActivationData;
struct UserMovementData;

// Carries no data: the number of moves is in UserMovementData, and several moves may share one
// event.
struct UserMovedEvent : GameEvent {};

// Counts the player's moves.
class UserMovementManagementSystem : public GameplaySystem {
  public:
    explicit UserMovementManagementSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    SuccessfulSwapsData& successfulSwapsData;
    SuccessfulUserActivationData& successfulUserActivationData;
    UserMovementData& userMovementData;
    EventManager& eventManager;
};
