#pragma once

#include <span>

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"
#include "kit/Ptr.h"

class Rainbow;
class TileStack;

// Each shows a rainbow going off, and answers when what it strikes is to be hit.
class RainbowActivationPresentationHandler : public PresentationHandler {
  public:
    using Targets = std::span<const Ptr<TileStack>>;

    virtual void HandleSingleRainbowActivation(Rainbow& rainbow, Targets targets, Delegate<> onCompleted) = 0;
    // The second selection is shown so many seconds after the first.
    virtual void HandleDoubleRainbowActivation(Rainbow& rainbow, float secondSeletctionDelay,
                                               Targets firstSelectionTargets, Targets secondSelectionTargets,
                                               Delegate<> onCompleted) = 0;
    virtual void HandleTwoRainbowsMatchedActivation(Rainbow& rainbow1, Rainbow& rainbow2, Delegate<> onCompleted) = 0;
    // Answers in this order, the second wave so many seconds after the first.
    virtual void HandleDoubleRainbowTwoWaveActivation(Rainbow& rainbow1, Rainbow& rainbow2, float secondWaveDelay,
                                                      Delegate<> onFirstWaveExploded, Delegate<> onSecondWaveCharging,
                                                      Delegate<> onSecondWaveExploded) = 0;
};
