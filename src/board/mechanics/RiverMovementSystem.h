#pragma once

#include <vector>

#include "board/engine/PresentationHandler.h"
#include "board/mechanics/MechanicSystem.h"
#include "board/model/kinds/Grounds.h"

class RiverMovementPresentationHandler : public virtual PresentationHandler {
  public:
    // Carries what is on each cell to the next one. Calls onCompleted when everything has arrived.
    virtual void MoveRiverCells(const std::vector<Ptr<RiverCell>>& riverCells, Delegate<> onCompleted) = 0;
};

// After each move of the player, every river that is not blocked carries its tiles, lily pads and buds on by one cell.
// Only rivers that form a closed loop flow. The player has to wait until the water is still.
class RiverMovementSystem : public MechanicSystem {
  public:
    enum class State { WaitingForUserMovement = 0, ProcessingRiverMovement = 1 };

    explicit RiverMovementSystem(GameplayController& gameplayController);

    void Update(float dt) override;

  private:
    using River = std::vector<Ptr<RiverCell>>;  // upstream first

    bool HasWork() const override { return !flowingRivers.empty(); }
    void ExtractFlowingRivers();
    bool CanAllRiversMove() const;
    bool IsBlocked(const River& river) const;
    void MoveRivers();
    void ApplyMovement(const River& river);
    void Finish();

    RiverBlockingData& riverBlockingData;
    Ptr<RiverMovementPresentationHandler> presentationHandler;
    std::vector<River> flowingRivers;
    State state = State::WaitingForUserMovement;
    int movingRivers = 0;  // counted, because a late hit may replace the locks of a river
};
