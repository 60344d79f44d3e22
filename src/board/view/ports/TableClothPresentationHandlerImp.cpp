#include "board/view/ports/TableClothPresentationHandlerImp.h"

#include "board/view/CellPresenter.h"
#include "board/view/pieces/TableClothTilePresenter.h"
#include "kit/ValueType.h"

namespace {

TableClothTilePresenter& ViewOf(const TableClothMainTile& tableCloth) {
    return *As<TableClothTilePresenter>(PresenterOf(tableCloth));
}

}  // namespace

void TableClothPresentationHandlerImp::Gather(Tile& tile, TableClothMainTile& tableCloth,
                                              TableClothTargetHandler& target, Delegate<> onDetached,
                                              Delegate<> onGathered) {
    FlyingPort::Gather(PresenterOf(tile)->GetNode(), ViewOf(tableCloth).GoalTransform(target).WorldPosition(),
                       std::move(onDetached), {*this, [&tile, onGathered] {
                                                   onGathered();
                                                   if (const auto left = PresenterOf(tile)) left->Destroy();
                                               }});
}

void TableClothPresentationHandlerImp::Gather(Cell& cell, TableClothMainTile& tableCloth,
                                              TableClothTargetHandler& target, Delegate<> onGathered) {
    CellPresenter& view = *cell.GetComponent<CellPresenter>();
    FlyingPort::Gather(view.GetNode(), ViewOf(tableCloth).GoalTransform(target).WorldPosition(), {},
                       {*this, [&view, onGathered] {
                            onGathered();
                            view.Destroy();
                        }});
}

void TableClothPresentationHandlerImp::Remove(TableClothMainTile& tableCloth, Delegate<> onCompleted) {
    ViewOf(tableCloth).PlayRemovelEffect(std::move(onCompleted));
}
