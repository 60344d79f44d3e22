#pragma once

#include <span>
#include <vector>

#include "board/engine/GameplayInputCommand.h"
#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

class BoardBlockageController;
class CellStack;
class CellStackBoard;
struct DirectRainbowActivationRequestData;
class EventManager;
struct InternalExplosionActivationData;
struct PowerUpActivationData;
struct PowerUpRequestData;

class PowerUpActivationPresentationHandler : public virtual PresentationHandler {
  public:
    using Squares = std::span<const Ptr<CellStack>>;

    // Calls onCompleted at the moment of impact.
    virtual void HandleHammer(CellStack& target, Delegate<> onCompleted) = 0;
    // Sweeps the row and then the column. Calls onCompletedOnStack for each square that the broom passes, and
    // onCompleted at the end.
    virtual void HandleBroom(Squares horizontals, Squares verticals, Delegate<CellStack&> onCompletedOnStack,
                             Delegate<> onCompleted) = 0;
    virtual void HandleHand(CellStack& origin, CellStack& destination, Delegate<> onCompleted) = 0;
};

// Power-ups are tools that the player pays for and that use up no move. The hammer strikes a square, the broom sweeps a
// row and a column, and the hand exchanges two neighbours, whether they match or not. A power-up that cannot be used on
// its target costs nothing.
class PowerUpActivationSystem : public GameplaySystem {
  public:
    explicit PowerUpActivationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    void TryActivateHammer(CellStack& target);
    void ActivateBroom(CellStack& target);
    void UnlockSwept(const std::vector<Ptr<CellStack>>& line);
    void TryActivateHand(CellStack& origin, CellStack& destination);
    void ApplyPowerUpHitOn(CellStack& target);

    const CellStackBoard& cellStackBoard;
    const BoardBlockageController& boardBlockageController;
    EventManager& eventManager;
    PowerUpRequestData& powerUpRequestData;
    PowerUpActivationData& powerUpActivationData;
    InternalExplosionActivationData& internalExplosionActivationData;
    DirectRainbowActivationRequestData& directRainbowActivationRequestData;
    Ptr<PowerUpActivationPresentationHandler> presentationHandler;
    std::vector<Ptr<CellStack>> sweptSquares;  // squares under brooms, once for each line that they are in
};

// The player aimed a power-up.
class HammerPowerUpInputCommand : public GameplayInputCommand {
  public:
    explicit HammerPowerUpInputCommand(CellStack& target) : target(target) {}
    void Execute(GameplayController& gameplayController) override;

  private:
    CellStack& target;
};
class BroomPowerUpInputCommand : public GameplayInputCommand {
  public:
    explicit BroomPowerUpInputCommand(CellStack& target) : target(target) {}
    void Execute(GameplayController& gameplayController) override;

  private:
    CellStack& target;
};
class HandPowerUpInputCommand : public GameplayInputCommand {
  public:
    HandPowerUpInputCommand(CellStack& origin, CellStack& destination) : origin(origin), destination(destination) {}
    void Execute(GameplayController& gameplayController) override;

  private:
    CellStack& origin;
    CellStack& destination;
};
