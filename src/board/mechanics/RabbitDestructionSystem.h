/*
 * Declares the system that takes caught rabbits out of the level and the handler that shows it,
 * with the final removal waiting for the handler's callback.
 */
#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/Rabbits.h"

class RabbitDestructionPresentaionHandler : public virtual PresentationHandler {
  public:
    virtual void Destroy(Rabbit& rabbit, Delegate<Rabbit&> onComplete) = 0;
};

// Catches the rabbits whose hedge is gone.
class RabbitDestructionSystem : public MechanicSystem {
  public:
    explicit RabbitDestructionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !rabbits.All().empty(); }
    void DestroyCompletely(Rabbit& rabbit);

    Rabbits& rabbits;
    Ptr<RabbitDestructionPresentaionHandler> presentationHandler;
    // Starts as a copy of rabbits.All() and loses a rabbit as soon as its catching starts, while
    // the shared list keeps it until DestroyCompletely.
    std::vector<Ptr<Rabbit>> rabbitsForDestroyCheck;
};
