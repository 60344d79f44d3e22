#include "board/view/ports/IvyExpansionPresentationHandlerImp.h"

#include "board/view/CellPresenter.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "kit/Type.h"

const Named<IvyExpansionPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.IvyExpansionPresentationHandlerImp");

void IvyExpansionPresentationHandlerImp::ShowBushGrowIn(CellStack& cellStack) {
    PresenterOf(cellStack.CurrentTileStack()->Top())->Play("appear");
}

void IvyExpansionPresentationHandlerImp::ShowRootGrowIn(CellStack& cellStack) {
    cellStack.Top().GetComponent<CellPresenter>()->Play("appear");
}
