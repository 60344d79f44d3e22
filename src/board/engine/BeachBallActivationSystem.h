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
    // Answers when the ball has burst.
    virtual void Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) = 0;
};

// Lets beach balls burst that have lost all their colours: a wave of hits runs over the whole board, and every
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
    std::vector<BeachBallMainTile*> beachBalls;  // that have not burst
};
