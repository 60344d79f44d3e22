#pragma once

#include <span>
#include <vector>

#include "board/engine/GameplaySystem.h"
#include "board/engine/PresentationHandler.h"
#include "board/engine/RainbowTargetFinder.h"
#include "kit/Delegate.h"

struct DestructionData;
struct DirectRainbowActivationRequestData;
class EventManager;
struct ExecutedSwapsData;
struct InternalExplosionActivationData;
class Rainbow;
class RainbowActivationGatheringSystem;
struct RainbowActivationData;

// Each function shows a rainbow going off, and calls back when the targets are to be hit.
class RainbowActivationPresentationHandler : public virtual PresentationHandler {
  public:
    using Targets = std::span<const Ptr<TileStack>>;

    virtual void HandleSingleRainbowActivation(Rainbow& rainbow, Targets targets, Delegate<> onCompleted) = 0;
    // The second selection is shown after the first, with the given delay in seconds.
    virtual void HandleDoubleRainbowActivation(Rainbow& rainbow, float secondSeletctionDelay,
                                               Targets firstSelectionTargets, Targets secondSelectionTargets,
                                               Delegate<> onCompleted) = 0;
    virtual void HandleTwoRainbowsMatchedActivation(Rainbow& rainbow1, Rainbow& rainbow2, Delegate<> onCompleted) = 0;
    // Calls the delegates in this order. The second wave follows the first after secondWaveDelay seconds.
    virtual void HandleDoubleRainbowTwoWaveActivation(Rainbow& rainbow1, Rainbow& rainbow2, float secondWaveDelay,
                                                      Delegate<> onFirstWaveExploded, Delegate<> onSecondWaveCharging,
                                                      Delegate<> onSecondWaveExploded) = 0;
};

// Sets off rainbows. A rainbow that is swapped with a tile strikes all tiles like it, and two rainbows that are swapped
// with each other strike the whole board. The targets stay locked until the view has shown the strike.
class RainbowActivationSystem : public GameplaySystem {
  public:
    explicit RainbowActivationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using CellStacks = std::vector<Ptr<CellStack>>;
    using TileStacks = std::vector<Ptr<TileStack>>;

    static constexpr float hitPropagationDelay = 0.06f;  // seconds from a square to the next
    static constexpr float doubleRainbowSecondWaveDelay = 0.9f;
    static constexpr float doubleRainbowSecondSelectionDelay = 0.15f;

    void ActivateSwapped(const TileStack& origin, const TileStack& destination);
    void ActivateRequested(const TileStack& rainbowStack);
    void ActivateSingle(Rainbow& rainbow, const TileStack& target);
    void ActivateTwo(Rainbow& rainbow1, Rainbow& rainbow2);

    void StartActivation(Rainbow& rainbow);
    CellStacks LockWholeBoard() const;
    void Strike(Rainbow& rainbow, const TileStacks& targets);
    void DestroyBothAndStrike(Rainbow& rainbow1, Rainbow& rainbow2, const CellStacks& targets);
    void StrikeBoard(Rainbow& cause, const CellStacks& targets);
    void Destroy(Rainbow& rainbow);

    EventManager& eventManager;
    RainbowTargetFinder targetFinder;
    ExecutedSwapsData& executedSwapsData;
    DirectRainbowActivationRequestData& directRainbowActivationRequestData;
    RainbowActivationData& rainbowActivationData;
    DestructionData& destructionData;
    InternalExplosionActivationData& internalExplosionActivationData;
    Ptr<RainbowActivationPresentationHandler> presentationHandler;
    Ptr<RainbowActivationGatheringSystem> gatheringSystem;
};
