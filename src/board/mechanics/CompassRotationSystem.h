#pragma once

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Ordered.h"

class CompassPresentationPort : public virtual PresentationHandler {
  public:
    using Compasses = OrderedSet<Ptr<CompassTile>>;

    virtual void Rotate(const Compasses& allCompassBoard, Direction currentDirection) = 0;
};

// Turns all compasses clockwise after each move. While rainbows are going off, the turns are postponed.
class CompassRotationSystem : public MechanicSystem {
  public:
    explicit CompassRotationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return !compasses.empty(); }
    void ForgetDestroyedCompasses();
    void ChangeDirectionCompasses();
    void ProcessPendingRotationCompasses();
    void DoOneRotation();

    CompassBoardData& compassBoardData;
    const RainbowActivationData& rainbowActivationData;
    Ptr<CompassPresentationPort> compassPresentationPort;
    CompassPresentationPort::Compasses compasses;
    int pendingChangeDirectionCount = 0;
    OrderedSet<Ptr<Rainbow>> causesOfDelay;  // rainbows that have to leave the board first
};
