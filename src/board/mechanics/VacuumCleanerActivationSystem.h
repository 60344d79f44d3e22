#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/VacuumCleaner.h"

class VacuumCleanerActivationPresentationHandler : public virtual PresentationHandler {
  public:
    // Moves the vacuum cleaner over the squares in their order. Calls onCellStackReached at each of them, and
    // onCompleted at the end.
    virtual void Activate(VacuumCleaner& vacuumCleaner, const std::vector<Ptr<CellStack>>& path,
                          Delegate<CellStack&> onCellStackReached, Delegate<> onCompleted) = 0;
};

// Sends each full vacuum cleaner to the edge of the board as soon as its way is free. It clears the squares that it
// passes, and disappears at the end.
class VacuumCleanerActivationSystem : public MechanicSystem {
  public:
    explicit VacuumCleanerActivationSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using Path = std::vector<Ptr<CellStack>>;

    bool HasWork() const override { return !notActivatedVacuumCleaners.empty() || !pendingVacuumCleaners.empty(); }
    void CheckForFilledVacuumCleaners();
    void ProcessPendingVacuumCleaners();
    Path FindPathFor(const VacuumCleaner& cleaner) const;
    bool IsReadyToActivate(const VacuumCleaner& cleaner, const Path& path) const;
    void Activate(VacuumCleaner& cleaner, const Path& path);
    void ApplyHitToCellStack(CellStack& cellStack);
    void TearDownMovement(VacuumCleaner& cleaner, const Path& path);

    VacuumCleanerHitData& vacuumCleanerHitData;
    Ptr<VacuumCleanerActivationPresentationHandler> presentationHandler;
    std::vector<Ptr<VacuumCleaner>> notActivatedVacuumCleaners;
    std::vector<Ptr<VacuumCleaner>> pendingVacuumCleaners;  // full, and waiting for their way to be free
};
