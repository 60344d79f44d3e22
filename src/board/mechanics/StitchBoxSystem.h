#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/StitchBox.h"
#include "kit/Delegate.h"
#include "kit/Ordered.h"

class StitchBoxPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onWaitingCompleted when it is the turn of the boxes that are sewn to this one, and onAnimationCompleted
    // when this one is gone. Either may come first.
    virtual void Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted, Delegate<> onAnimationCompleted) = 0;
};

// When hits have worn out a box, all boxes that are sewn together with it are destroyed, one after the other.
class StitchBoxSystem : public MechanicSystem {
  public:
    explicit StitchBoxSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !stitchBoxes.empty(); }
    void DestroyChainOf(StitchBox& stitchBox);
    void DestroyConnectedOf(StitchBox& stitchBox);
    void DestroyLogically(StitchBox& stitchBox);

    Ptr<StitchBoxPresentationHandler> presentationHandler;
    OrderedSet<Ptr<StitchBox>> stitchBoxes;  // those whose destruction has not started
};
