/*
 * Joins the presentation of generating rainbows and of activating them in one component. The
 * overrides are the way in; the private routines carry out the activations over several frames.
 * The meter, the effect container and the originals to copy are shared by these paths, while the
 * beams of an activation belong to its own routine.
 */
#pragma once

#include <vector>

#include "board/engine/RainbowActivationSystem.h"
#include "board/engine/RainbowGenerationSystem.h"
#include "board/view/hud/RainbowExplosionComboPresenter.h"
#include "board/view/hud/RainbowGeneratorPresenter.h"
#include "board/view/hud/RainbowTargetActivationEffect.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "foundation/platform/ObjectPool.h"

// All that has to do with rainbows: energy that flies into the meter, rainbows that leave it, and their beams.
class RainbowPresentationHandler : public Base,
                                   public RainbowGenerationPresentationHandler,
                                   public RainbowActivationPresentationHandler {
  public:
    // Reports when the energy has arrived at the meter, at least half a second after the call.
    void HandleEnergyFlow(ExplosiveTile& tile, Delegate<> onCompleted) override;
    void MoveTo(const Type& tileTypeToMove, CellStack& target, Delegate<> onPlacedAction) override;
    void HandleCombo(Tile& tile, int comboNumber) override;

    void HandleSingleRainbowActivation(Rainbow& rainbow, Targets targets, Delegate<> onCompleted) override;
    void HandleDoubleRainbowActivation(Rainbow& rainbow, float secondSeletctionDelay, Targets firstSelectionTargets,
                                       Targets secondSelectionTargets, Delegate<> onCompleted) override;
    void HandleTwoRainbowsMatchedActivation(Rainbow& rainbow1, Rainbow& rainbow2, Delegate<> onCompleted) override;
    // The three delegates come in the order of the parameters: first burst, start of the second
    // charge, second burst.
    void HandleDoubleRainbowTwoWaveActivation(Rainbow& rainbow1, Rainbow& rainbow2, float secondWaveDelay,
                                              Delegate<> onFirstWaveExploded, Delegate<> onSecondWaveCharging,
                                              Delegate<> onSecondWaveExploded) override;

    // A live event may bring a meter of its own.
    void SetRainbowGeneratorPresenter(RainbowGeneratorPresenter& value) { rainbowGeneratorPresenter = value; }

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    using Effects = std::vector<Ref<RainbowTargetActivationEffect>>;
    using TileStacks = std::vector<Ptr<TileStack>>;

    // The lists are taken by value so that they live in the routine itself. References would have
    // to outlast its waits.
    Routine ActivateOne(Rainbow& rainbow, TileStacks first, float secondDelay, TileStacks second,
                        Delegate<> onCompleted);
    Routine ActivateTwo(Rainbow& rainbow1, Rainbow& rainbow2, Delegate<> onCompleted);
    Routine ActivateTwoTwice(Rainbow& rainbow1, Rainbow& rainbow2, float secondWaveDelay, Delegate<> onFirst,
                             Delegate<> onCharging, Delegate<> onSecond);
    // The list of effects belongs to the routine that awaits this one, and must stay alive until
    // this one ends.
    Routine SendBeams(Rainbow& rainbow, TileStacks targets, Effects& effects);
    RainbowTargetActivationEffect& SendBeam(const Node& rainbow, Vector3 target, Color color);
    void Explode(const Effects& effects);

    // Given to the pool as its node. A combo number in use is moved under effectContainer.
    Ref<Node> outSideTransform;
    Ref<RainbowExplosionComboPresenter> comboMolde;
    // Units a second, so energy from a distant tile flies longer.
    float eneryMovementSpeed = 0;
    CurvedMovementInfo rainbowMovementInfo;
    // Looked up again when a flight ends, so after an exchange of meters the fill is refreshed on
    // the new one, even for energy that set off towards the old.
    Ref<RainbowGeneratorPresenter> rainbowGeneratorPresenter;
    Ref<RainbowTargetActivationEffect> rainbowTargetActivationEffectMolde;
    Ref<Node> doubleRainbowExplosionParticleMolde;
    Ref<Particles> eneryParticleMolde;
    Ref<Node> effectContainer;
    // Empty until OnCreated, because the pool is built from fields of this component. HandleCombo
    // must not be called earlier.
    std::optional<VornhalComponentObjectPool<RainbowExplosionComboPresenter>> comboPresneterPool;
};
