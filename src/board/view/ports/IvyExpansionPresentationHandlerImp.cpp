/*
 * Plays the appear animation for new ivy: on the top tile for a bush, on the top cell for a root.
 * Neither reports its end.
 */
#include "board/mechanics/IvyExpansionSystem.h"
#include "board/view/CellPresenter.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class IvyExpansionPresentationHandlerImp : public Base, public IvyExpansionPresentationHandler {
  public:
    void ShowBushGrowIn(CellStack& cellStack) override;
    void ShowRootGrowIn(CellStack& cellStack) override;
};

const Named<IvyExpansionPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.IvyExpansionPresentationHandlerImp");

}  // namespace

void IvyExpansionPresentationHandlerImp::ShowBushGrowIn(CellStack& cellStack) {
    // The bush has to be in the stack already, as its view is found through the top tile.
    PresenterOf(cellStack.CurrentTileStack()->Top())->Play("appear");
}

void IvyExpansionPresentationHandlerImp::ShowRootGrowIn(CellStack& cellStack) {
    cellStack.Top().GetComponent<CellPresenter>()->Play("appear");
}
