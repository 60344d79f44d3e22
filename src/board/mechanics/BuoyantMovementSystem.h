/*
 * Ties the generic swimming logic to buoyants. The base class works with movement data, and the
 * Move override hands it to a presentation port, which reports each arrival through the delegate.
 */
#pragma once

#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/SwimmingSystem.h"
#include "board/model/kinds/Buoyant.h"

class BuoyantMovementPort : public virtual PresentationHandler {
  public:
    // Calls onCompleted for each buoyant when it has arrived.
    virtual void Move(const std::vector<SwimmingData<Buoyant>>& movementsData,
                      Delegate<const SwimmingData<Buoyant>&> onCompleted) = 0;
};

class BuoyantMovementSystem : public SwimmingSystem<Buoyant, BuoyantMovementSystemKeyType> {
  public:
    explicit BuoyantMovementSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // a level without buoyants has no such system
    // The delegate goes through unchanged, so the base class hears of each arrival directly from
    // the port.
    void Move(const std::vector<MovementData>& movementData, Delegate<const MovementData&> onCompleted) override {
        movementPort->Move(movementData, onCompleted);
    }

    GeneratedObjectsData& generatedObjectsData;
    Ptr<BuoyantMovementPort> movementPort;
};
