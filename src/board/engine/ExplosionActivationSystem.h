#pragma once

#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/Records.h"
#include "kit/Signal.h"

class CellStackBoard;
class EventManager;

// Sets off explosives: those that the player taps or swaps, and those that other systems ask for. Each one hits the
// squares in its reach, the farther ones later, and sets off the explosives on them. A whole chain goes off in one
// frame.
class ExplosionActivationSystem : public GameplaySystem {
  public:
    explicit ExplosionActivationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

    Signal<ExplosiveTile&> onTileExplosion;

  private:
    static constexpr float explosionPropagationDelay = 0.06f;  // seconds from a square to the next

    void DetermineExplosivesToProcess();
    void TryEnqueue(Ptr<TileStack> tileStack, int distanceToFirstCause = 0, Ptr<Tile> directCause = {});
    void Activate(ExplosiveTile& explosive, int distanceToFirstCause);

    const CellStackBoard& cellStackBoard;
    EventManager& eventManager;
    InternalExplosionActivationData& internalExplosionActivationData;
    UserRequestedTileStackActivationData& userRequestedTileStackActivationData;
    SuccessfulUserActivationData& successfulUserActivationData;
    ExecutedSwapsData& executedSwapsData;
    ExplosionActivationData& explosionActivationData;
    std::vector<DelayedActivationData> scheduledExplosiveActivations;
};
