#pragma once

#include <memory>
#include <vector>

#include "board/engine/GameplayInputCommand.h"
#include "board/engine/GameplaySystem.h"

struct InputControlData;
struct StabilityControlData;

// Carries out what the player did since the last frame, in that order. Input is dropped while a system has locked it.
class InputSystem : public GameplaySystem {
  public:
    explicit InputSystem(GameplayController& gameplayController);

    void Apply(std::unique_ptr<GameplayInputCommand> command);
    void Update(float dt) override;

  private:
    InputControlData& inputControlData;
    StabilityControlData& stabilityControlData;
    std::vector<std::unique_ptr<GameplayInputCommand>> inputQueue;
};
