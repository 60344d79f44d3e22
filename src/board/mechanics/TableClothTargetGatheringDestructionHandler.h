#pragma once

#include <vector>

#include "board/engine/DestructionHandler.h"
#include "board/engine/PresentationHandler.h"
#include "board/model/kinds/TableCloth.h"

class Gatherings;

class TableClothTargetGatheringPresentationHandler : public virtual PresentationHandler {
  public:
    // Calls onDetached when the tile has left its square, and onGathered when the piece has arrived.
    virtual void Gather(Tile& tile, TableClothMainTile& tableCloth, TableClothTargetHandler& target,
                        Delegate<> onDetached, Delegate<> onGathered) = 0;
    virtual void Gather(Cell& cell, TableClothMainTile& tableCloth, TableClothTargetHandler& target,
                        Delegate<> onGathered) = 0;
};

// Sends each table cloth the pieces that it asks for, but no more than it needs.
class TableClothTargetGatheringDestructionHandler : public DestructionHandler {
  public:
    explicit TableClothTargetGatheringDestructionHandler(GameplayController& gameplayController);

    void Initialize() override;
    bool TryTake(Tile& tile, const Delegate<>& onLeft) override;
    bool TryTakeCell(Cell& cell) override;

  private:
    struct Target {
        TableClothMainTile* owner;
        TableClothTargetHandler* handler;
        int missing;  // not counting what is on its way
    };

    void AddTarget(TableClothMainTile& owner, TableClothTargetHandler& handler);
    // Calls gather(owner, handler, onGathered) for the first target that asks for the object. Returns false if there is
    // none.
    template <class Gather>
    bool TryGather(Ptr<GoalObject> object, Gather gather);

    GameBoard& gameBoard;
    Gatherings& gatherings;
    Ptr<TableClothTargetGatheringPresentationHandler> presentationHandler;
    std::vector<Target> targets;
};
