#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

struct BeachBallActivationData;
class BeachBallMainTile;
struct DestructionData;
struct InternalExplosionActivationData;

class BeachBallActivationPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onCompleted when the ball has burst.
    virtual void Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) = 0;
};

// Bursts the beach balls that have lost all their colours. A wave of hits then runs over the whole board, and every
// explosive goes off.
class BeachBallActivationSystem : public GameplaySystem {
  public:
    explicit BeachBallActivationSystem(GameplayController& gameplayController);

    void Start() override;
    void Update(float dt) override;

  private:
    static constexpr float EXPLOSION_PROPAGATION_DELAY = 0.06f;  // seconds from a square to the next

    void Burst(BeachBallMainTile& beachBall);

    DestructionData& destructionData;
    BeachBallActivationData& beachBallActivationData;
    InternalExplosionActivationData& internalExplosionActivationData;
    Ptr<BeachBallActivationPresentationHandler> presentationHandler;
    std::vector<BeachBallMainTile*> beachBalls;  // those that have not burst yet
};
