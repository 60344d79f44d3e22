/*
 * Declares the view handlers for machines on the board: vacuum cleaner, hose, beach ball and
 * compass. The cleaner and the ball hold settings that are filled in through Describe, while the
 * other two keep no state and work from their arguments alone.
 */
#pragma once

#include "board/engine/BeachBallActivationSystem.h"
#include "board/mechanics/CompassRotationSystem.h"
#include "board/mechanics/HoseSystem.h"
#include "board/mechanics/VacuumCleanerActivationSystem.h"
#include "board/view/ports/FlyingPort.h"

// Things that act when they are set off, or when they are full.

class VacuumCleanerActivationPresentationHandlerImp : public Base, public VacuumCleanerActivationPresentationHandler {
  public:
    void Activate(VacuumCleaner& vacuumCleaner, const std::vector<Ptr<CellStack>>& path,
                  Delegate<CellStack&> onCellStackReached, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Handed to the sweep as units per second. It stays zero until Describe fills it in.
    float moveSpeed = 0;
    // Becomes the parent of the cleaner's stack node for the sweep. It must be set before
    // Activate, which dereferences it.
    Ref<Node> targetContainer;
};

class HosePresentationHandlerImp : public Base, public HosePresentationHandler {
  public:
    void Roll(HoseHead& hoseHead, Direction directionFromNextTile, Delegate<> onComplete) override;
    void SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) override;
    // Ends like a Roll with no direction, so it too needs a piece after the head.
    void Destroy(HoseHead& hoseHead, Delegate<> onComplete) override;
};

class BeachBallActivationPresentationHandlerImp : public Base, public BeachBallActivationPresentationHandler {
  public:
    void Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    // Seconds between the call to Activate and the effect.
    float activationDelay = 0;
};

class CompassPresentHandlerImp : public Base, public CompassPresentationPort {
  public:
    void Rotate(const Compasses& allCompassBoard, Direction currentDirection) override;
};
