#include "board/view/ports/TableClothPresentationHandlerImp.h"

#include "board/view/CellPresenter.h"
#include "board/view/PieceDetails.h"
#include "board/view/TilePresenter.h"
#include "kit/ValueType.h"

namespace {

Vector3 PlaceOf(const TableClothMainTile& tableCloth, const TableClothTargetHandler& target) {
    return PresenterOf(tableCloth)->GetNode().World() * Vector3(PlaceOfBasket(tableCloth, target));
}

}  // namespace

void TableClothPresentationHandlerImp::Gather(Tile& tile, TableClothMainTile& tableCloth,
                                              TableClothTargetHandler& target, Delegate<> onDetached,
                                              Delegate<> onGathered) {
    FlyingPort::Gather(PresenterOf(tile)->GetNode(), PlaceOf(tableCloth, target), std::move(onDetached),
                       {*this, [&tile, onGathered] {
                            onGathered();
                            if (const auto left = PresenterOf(tile)) left->Destroy();
                        }});
}

void TableClothPresentationHandlerImp::Gather(Cell& cell, TableClothMainTile& tableCloth,
                                              TableClothTargetHandler& target, Delegate<> onGathered) {
    CellPresenter& view = *cell.GetComponent<CellPresenter>();
    FlyingPort::Gather(view.GetNode(), PlaceOf(tableCloth, target), {}, {*this, [&view, onGathered] {
                                                                             onGathered();
                                                                             view.Destroy();
                                                                         }});
}

void TableClothPresentationHandlerImp::Remove(TableClothMainTile& tableCloth, Delegate<> onCompleted) {
    PresenterOf(tableCloth)->Play("roll-up", std::move(onCompleted));
}
