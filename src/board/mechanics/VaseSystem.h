#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Vase.h"

class VasePresentationHandler : public virtual PresentationHandler {
  public:
    // Takes the flower out of the vase, to wherever it is wanted.
    virtual void OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) = 0;
};

// Takes one flower out of each vase that is hit, however many of its squares are. With the last one the vase goes.
class VaseSystem : public MechanicSystem {
  public:
    explicit VaseSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<Vase>(); }
    void ProcessVase(Vase& vase);

    Ptr<VasePresentationHandler> presentationHandler;
};
