#pragma once

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Ordered.h"

// Destroys each compass that points at something that is hit, as soon as nobody holds its square.
class CompassDestructionSystem : public MechanicSystem {
  public:
    explicit CompassDestructionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<CompassTile>(); }
    void RemoveDestroyedCompasses();
    void ProcessPendingToDestroyCompasses();
    void ProcessReadyToDestroyCompasses();
    // The one that points at the square.
    Ptr<CompassTile> FindCompassPointingAt(const CellStack& cellStack) const;
    bool TryDestroyCompass(CompassTile& compass);

    const CompassBoardData& compassBoardData;
    OrderedSet<Ptr<CompassTile>> pendingToDestroyCompasses;
};
