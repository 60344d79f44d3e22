#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/mechanics/Rabbits.h"

class RabbitHintPresentationHandler : public virtual PresentationHandler {
  public:
    virtual void Bounce(HedgeCell& hedge) = 0;
};

// While no rabbit can be seen, the hedge of one of them stirs every five seconds.
class RabbitHintSystem : public MechanicSystem {
  public:
    explicit RabbitHintSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !rabbits.All().empty(); }
    bool AreAllRabbitsHidden() const;
    Ptr<Rabbit> PickOne() const;

    Rabbits& rabbits;
    Ptr<RabbitHintPresentationHandler> presentationHandler;
    Ptr<Rabbit> randomRabbitForHedgeBounce;  // kept as long as its hedge can bounce
    float secondsHidden = 0;
};
