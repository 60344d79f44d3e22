#include "board/view/ports/LemonadeTrayPresentationHandler.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/LemonadeTrayTilePresenter.h"
#include "kit/Type.h"

const Named<LemonadeTrayPresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.LemonadeTrayPresentationHandler");

void LemonadeTrayPresentationHandler::StartPoping(LemonadeTray& mainTile, CellStack& target, Delegate<> onTargetReached,
                                                  Delegate<> onComplete) {
    Throw(ViewOf<LemonadeTrayTilePresenter>(mainTile).PopLemonade(), target, {*this, [onTargetReached, onComplete] {
                                                                                  onTargetReached();
                                                                                  onComplete();
                                                                              }});
}

void LemonadeTrayPresentationHandler::StartRemoving(LemonadeTray& mainTile, Delegate<> onRemoveCompleted) {
    ViewOf<LemonadeTrayTilePresenter>(mainTile).StartRemoving(std::move(onRemoveCompleted));
}
