/*
 * Holds the player's commands until the next update, then runs them in order, or drops the whole
 * batch while input is locked or stabilization is forced.
 */
#include "board/engine/InputSystem.h"

#include <utility>

#include "board/engine/Records.h"

InputSystem::InputSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      inputControlData(GetSessionData<InputControlData>()),
      stabilityControlData(GetSessionData<StabilityControlData>()) {
    SetBusy(false);
}

void InputSystem::Apply(std::unique_ptr<GameplayInputCommand> command) {
    inputQueue.push_back(std::move(command));
    SetBusy(true);
}

void InputSystem::Update(float dt) {
    SetBusy(false);
    // Emptied before the check, so that dropped commands do not run later. A command that calls
    // Apply while it executes fills the next batch, not this loop.
    const auto commands = std::exchange(inputQueue, {});
    if (inputControlData.IsLocked() || stabilityControlData.shouldForceStablize) return;
    for (const std::unique_ptr<GameplayInputCommand>& command : commands) command->Execute(gameplayController);
}
