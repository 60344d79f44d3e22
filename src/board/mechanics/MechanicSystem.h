#pragma once

#include "board/engine/GameplayController.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"
#include "board/engine/TileRemoval.h"

// The base of the systems of all obstacles, collectables and creatures. VaseSystem is a simple example.
//
// Most of them work in the same way. A hit (ForEachHitTile) or a move sets them off. They wait until the squares that
// they need are free, or until the whole board rests. Then they lock these squares with a key of their own and call
// their port. When the port calls back, they unlock the squares and change the board. Tiles that are worn out are
// removed with MarkToDestroy or UnlockAndDestroy. There are base classes for mechanics that throw pieces over the
// board, climb or swim: VolleySystem, ClimbingSystem and SwimmingSystem.
class MechanicSystem : public GameplaySystem {
  public:
    void Reset() override { DeactivateIfDone(); }

  protected:
    explicit MechanicSystem(GameplayController& gameplayController);

    // Whether this level still has anything for the system to do.
    virtual bool HasWork() const = 0;
    // Deactivates the system if it has no work. This is done when the level is set up and when it is continued. A
    // system that may run out of work in between has to call it again.
    void DeactivateIfDone() {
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
