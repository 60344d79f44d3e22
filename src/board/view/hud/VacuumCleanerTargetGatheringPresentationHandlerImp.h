#pragma once

#include "board/mechanics/VacuumCleanerTargetGatheringDestructionHandler.h"
#include "board/view/ports/CurvedMovementInfo.h"
#include "foundation/platform/Base.h"

// Beads fly into the vacuum cleaner that wants their colour, and shrink on the way.
class VacuumCleanerTargetGatheringPresentationHandlerImp : public Base,
                                                           public VacuumCleanerTargetGatheringPresentationHandler {
  public:
    void Gather(Tile& tile, VacuumCleaner& vacuumCleaner, Delegate<> onDetached, Delegate<> onGathered) override;

    void Describe(Fields& field) override;

  private:
    CurvedMovementInfo movementInfo;
    float scaleSpeed = 0;  // per second
    float scaleAmount = 0;
    Ref<Node> effectContainer;
};
