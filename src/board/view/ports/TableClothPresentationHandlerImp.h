/*
 * Declares one handler for two ports of the table cloth, gathering its targets and removing it,
 * with the flight settings inherited from `FlyingPort`.
 */
#pragma once

#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"
#include "board/view/ports/FlyingPort.h"

class TableClothPresentationHandlerImp : public FlyingPort,
                                         public TableClothTargetGatheringPresentationHandler,
                                         public TableClothRemovingSystemPort {
  public:
    void Gather(Tile& tile, TableClothMainTile& tableCloth, TableClothTargetHandler& target, Delegate<> onDetached,
                Delegate<> onGathered) override;
    /* Unlike the overload for tiles, this one has no `onDetached`: a cell reports only its
       arrival. */
    void Gather(Cell& cell, TableClothMainTile& tableCloth, TableClothTargetHandler& target,
                Delegate<> onGathered) override;
    void Remove(TableClothMainTile& tableCloth, Delegate<> onCompleted) override;
};
