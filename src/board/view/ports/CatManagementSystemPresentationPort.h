/*
 * Declares the port through which the rules show the cat's moves and attacks and the tiles
 * gathered to it. Flights come from FlyingPort, exchanges with another square go to a separate
 * swap handler, and the cat's own three actions end through SittingDown.
 */
#pragma once

#include "board/mechanics/CatColoredBeadTargetGatheringDestructionHandler.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/view/ports/FlyingPort.h"
#include "board/view/ports/SwappingPresentationHandlerImp.h"

class CatTilePresenter;

// The cat's steps and blows, and what flies to it before each.
class CatManagementSystemPresentationPort : public FlyingPort,
                                            public CatManagementSystemPort,
                                            public CatColoredBeadTargetGatheringPresentationHandler {
  public:
    void SwapCat(Cat& cat, CellStack& target, Delegate<> onComplete) override;
    void Hit(Cat& cat, CellStack& target, Delegate<> onHit, Delegate<> onComplete) override;
    void MoveCatToFood(Cat& cat, CatFood& catFood, Delegate<> onComplete) override;
    void Gather(Tile& tile, Cat& cat, Delegate<> onDetached, Delegate<> onGathered) override;
    void Describe(Fields& field) override;

  private:
    // The cat sits down again, before the rules go on.
    Delegate<> SittingDown(Cat& cat, Direction direction, Delegate<> onComplete);

    // Shared by SwapCat and MoveCatToFood, so a change alters both; Hit does not use it.
    float movementAnimationDuration = 0;
    Ease movementAnimationCurve = Ease::Linear;
    // Must be set before SwapCat is called, which uses it directly.
    Ref<SwappingPresentationHandlerImp> swappingPresentationHandler;
};
