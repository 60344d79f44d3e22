#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/engine/RocketHitHandlingSystem.h"
#include "board/engine/RocketTargetFinder.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Buried.h"

class ArtifactWithRocketActivationPort : public virtual PresentationHandler {
  public:
    // Calls onTargetHit for each target when its rocket arrives.
    virtual void HandleRocketActivationTo(ArtifactWithRocketMainCell& artifactCell,
                                          const std::vector<Ptr<CellStack>>& targets,
                                          Delegate<CellStack&> onTargetHit) = 0;
};

// When an artifact with rockets is found, it fires one rocket for each square that it covered.
class ArtifactWithRocketActivationSystem : public MechanicSystem {
  public:
    explicit ArtifactWithRocketActivationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override;
    void ActivateSeekingRocketsFor(ArtifactWithRocketMainCell& artifact);
    void HandleHit(CellStack& target) { hitHandlingSystem->HandleArfiactWithRocketHitTo(target); }

    RocketTargetFinder& rocketTargetFinder;
    Ptr<ArtifactWithRocketActivationPort> activationPort;
    Ptr<RocketHitHandlingSystem> hitHandlingSystem;
};
