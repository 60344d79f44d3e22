#pragma once

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/engine/TileRemoval.h"

// The base of the systems of all obstacles, collectables and creatures. VaseSystem shows the shape.
//
// Most go the same road. Something sets them off: a hit (ForEachHitTile) or a move. They wait until the squares that
// they need are free, or the whole board rests, lock them with a key of their own and ask their port. Its answer
// unlocks the squares and changes the board; what is worn out goes through MarkToDestroy or WearOut. Who throws pieces
// over the board, climbs or swims finds that ready in VolleySystem, ClimbingSystem and SwimmingSystem.
class MechanicSystem : public GameplaySystem {
  public:
    void Reset() override { LeaveWhenDone(); }

  protected:
    explicit MechanicSystem(GameplayController& gameplayController);

    // Whether this level still has anything for the system to do.
    virtual bool HasWork() const = 0;
    // A system without work leaves the frame for good. The set-up asks for it; one that runs out of work does it
    // itself.
    void LeaveWhenDone() {
        if (!HasWork()) gameplayController.DeactivateSystem(*this);
    }

    template <class T>
    bool IsOnBoard() const {
        return static_cast<bool>(QueryUtilities::FindFirstTileInBoard<T>(gameBoard));
    }
    bool IsMoveCounted() const { return userMovementData.moves > 0; }
    // True when the board rested as the frame began and no system has started to change it since.
    bool IsBoardAtRest() const { return stabilityData.wasStableLastChecked; }

    GameBoard& gameBoard;
    AppliedHitsData& appliedHitsData;
    DestructionData& destructionData;
    DestroyedObjectsData& destroyedObjectsData;
    UserMovementData& userMovementData;
    StabilityData& stabilityData;
    InputControlData& inputControlData;
};
