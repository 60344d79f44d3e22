#pragma once

#include <vector>

#include "board/engine/DestructionHandler.h"
#include "board/engine/PresentationHandler.h"

class Gatherings;
class VacuumCleaner;

class VacuumCleanerTargetGatheringPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onDetached when the tile has left its square, and onGathered when it has arrived.
    virtual void Gather(Tile& tile, VacuumCleaner& vacuumCleaner, Delegate<> onDetached, Delegate<> onGathered) = 0;
};

// Fills the vacuum cleaners with clean beads of their colour, one cleaner after the other. Each gets no more than it
// needs.
class VacuumCleanerTargetGatheringDestructionHandler : public DestructionHandler {
  public:
    explicit VacuumCleanerTargetGatheringDestructionHandler(GameplayController& gameplayController);

    void Initialize() override;
    bool TryTake(Tile& tile, const Delegate<>& onLeft) override;

  private:
    struct Target {
        VacuumCleaner* vacuumCleaner;
        int missing;  // not counting what is on its way
    };

    GameBoard& gameBoard;
    Gatherings& gatherings;
    Ptr<VacuumCleanerTargetGatheringPresentationHandler> presentationHandler;
    std::vector<Target> targets;
};
