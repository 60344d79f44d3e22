#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Vase.h"

class VasePresentationHandler : public virtual PresentationHandler {
  public:
    // Takes the flower out of the vase and brings it to where it is needed.
    virtual void OnFlowerConsumed(Vase& vase, VaseFlower& consumedFlower) = 0;
};

// When a vase is hit, takes one flower out of it, however many of its squares were hit. The vase disappears with its
// last flower.
class VaseSystem : public MechanicSystem {
  public:
    explicit VaseSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<Vase>(); }
    void ProcessVase(Vase& vase);

    Ptr<VasePresentationHandler> presentationHandler;
};
