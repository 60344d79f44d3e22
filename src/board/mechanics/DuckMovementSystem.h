/*
 * Lets ducks swim by means of SwimmingSystem. Update picks the ducks, the base class turns them
 * into movements, and Move passes these on to the view.
 */
#pragma once

#include "board/engine/Keys.h"
#include "board/engine/PresentationHandler.h"
#include "board/mechanics/SwimmingSystem.h"
#include "board/model/kinds/Duck.h"

class DuckMovementPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onCompleted for each duck when it has arrived.
    virtual void Move(const std::vector<SwimmingData<Duck>>& movementData,
                      Delegate<const SwimmingData<Duck>&> onCompleted) = 0;
};

class DuckMovementSystem : public SwimmingSystem<Duck, DuckMovementKeyType> {
  public:
    explicit DuckMovementSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return true; }  // a level without ducks has no such system
    // The delegate goes to the view unchanged, so the base class hears of an arrival only when the
    // view calls it.
    void Move(const std::vector<MovementData>& movementData, Delegate<const MovementData&> onCompleted) override {
        presentationHandler->Move(movementData, onCompleted);
    }

    Ptr<DuckMovementPresentationHandler> presentationHandler;
};
