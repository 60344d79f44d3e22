#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/RockWithGem.h"

class RockWithGemPresentationHandler : public virtual PresentationHandler {
  public:
    // Shows a gem coming out, and the rock's new level.
    virtual void OnGemExtracted(RockWithGem& rockWithGem) = 0;
};

// When a rock is hit, it loses one gem and one level, however many of its squares were hit.
class RockWithGemSystem : public MechanicSystem {
  public:
    explicit RockWithGemSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<RockWithGem>(); }
    void ProcessHitOnRock(RockWithGem& rock);

    Ptr<RockWithGemPresentationHandler> presentationHandler;
};
