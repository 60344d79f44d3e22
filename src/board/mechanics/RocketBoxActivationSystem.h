#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/engine/RocketHitHandlingSystem.h"
#include "board/engine/RocketTargetFinder.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Delegate.h"
#include "kit/Ordered.h"

class RocketBoxActivationPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onRocketBoxDepleted when the rockets have left the box, and onTargetHit for each target when its rocket
    // arrives.
    virtual void Activate(RocketBox& rocketBox, const std::vector<Ptr<CellStack>>& rocketTargets,
                          Delegate<CellStack&> onTargetHit, Delegate<> onRocketBoxDepleted) = 0;
};

// A rocket box that is hit fires three seeking rockets and is gone.
class RocketBoxActivationSystem : public MechanicSystem {
  public:
    static constexpr int ROCKETS_PER_BOX = 3;

    explicit RocketBoxActivationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // rocket boxes may come during the level
    void Activate(RocketBox& rocketBox);
    void DestroyRocketBox(RocketBox& rocketBox);

    RocketTargetFinder& rocketTargetFinder;
    Ptr<RocketHitHandlingSystem> hitHandlingSystem;
    Ptr<RocketBoxActivationPresentationHandler> presentationHandler;
    OrderedSet<Ptr<RocketBox>> pendingRocketBoxes;  // those that are firing
};
