/*
 * Flies tiles and cells to their goal on a table cloth, and plays the cloth's removal. Both
 * `Gather` methods ask the cloth's presenter where the target's goal is and leave the flight to
 * `FlyingPort`. On arrival they first tell the rules and then destroy the view that flew.
 */
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"
#include "board/view/CellPresenter.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/TableClothTilePresenter.h"
#include "board/view/ports/FlyingPort.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class TableClothPresentationHandlerImp : public FlyingPort,
                                         public TableClothTargetGatheringPresentationHandler,
                                         public TableClothRemovingSystemPort {
  public:
    void Gather(Tile& tile, TableClothMainTile& tableCloth, TableClothTargetHandler& target, Delegate<> onDetached,
                Delegate<> onGathered) override;
    void Gather(Cell& cell, TableClothMainTile& tableCloth, TableClothTargetHandler& target,
                Delegate<> onGathered) override;
    void Remove(TableClothMainTile& tableCloth, Delegate<> onCompleted) override;
};

const Named<TableClothPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.TableClothPresentationHandlerImp");

}  // namespace

void TableClothPresentationHandlerImp::Gather(Tile& tile, TableClothMainTile& tableCloth,
                                              TableClothTargetHandler& target, Delegate<> onDetached,
                                              Delegate<> onGathered) {
    // The goal's position is read once, at the start, so the flight doesn't follow a cloth that
    // moves later.
    FlyingPort::Gather(ViewOf(tile), ViewOf<TableClothTilePresenter>(tableCloth).GoalTransform(target).WorldPosition(),
                       std::move(onDetached), {*this, [&tile, onGathered] {
                                                   onGathered();
                                                   // The presenter is looked up only after
                                                   // `onGathered`, since the rules may already have
                                                   // removed the view by then. `tile` is held by
                                                   // reference and must outlive the flight.
                                                   if (const auto view = PresenterOf(tile)) view->Destroy();
                                               }});
}

void TableClothPresentationHandlerImp::Gather(Cell& cell, TableClothMainTile& tableCloth,
                                              TableClothTargetHandler& target, Delegate<> onGathered) {
    CellPresenter& view = *cell.GetComponent<CellPresenter>();
    // A cell has no detaching to report, so that delegate stays empty.
    FlyingPort::Gather(view.GetNode(),
                       ViewOf<TableClothTilePresenter>(tableCloth).GoalTransform(target).WorldPosition(), {},
                       {*this, [&view, onGathered] {
                            // The view is held by reference through the whole flight, so nothing
                            // else may destroy it before this runs, `onGathered` included.
                            onGathered();
                            view.Destroy();
                        }});
}

void TableClothPresentationHandlerImp::Remove(TableClothMainTile& tableCloth, Delegate<> onCompleted) {
    ViewOf<TableClothTilePresenter>(tableCloth).PlayRemovelEffect(std::move(onCompleted));
}
