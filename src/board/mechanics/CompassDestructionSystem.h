#pragma once

#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Collectables.h"
#include "kit/Ordered.h"

// When a tile is hit, destroys the compass that points at it. If the compass is locked, this waits until it is free.
class CompassDestructionSystem : public MechanicSystem {
  public:
    explicit CompassDestructionSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    bool HasWork() const override { return IsOnBoard<CompassTile>(); }
    void RemoveDestroyedCompasses();
    void ProcessPendingToDestroyCompasses();
    void ProcessReadyToDestroyCompasses();
    Ptr<CompassTile> FindCompassPointingAt(const CellStack& cellStack) const;
    bool TryDestroyCompass(CompassTile& compass);

    const CompassBoardData& compassBoardData;
    OrderedSet<Ptr<CompassTile>> pendingToDestroyCompasses;
};
