#include "board/view/ports/ExtraMoveApplyingPresentationPortImp.h"

#include "board/model/kinds/Collectables.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/screen/GameplayState.h"
#include "kit/Type.h"

const Named<ExtraMoveApplyingPresentationPortImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.ExtraMoveApplyingPresentationPortImp");

void ExtraMoveApplyingPresentationPortImp::PlayExtraMoveEffect(ExtraMove& extraMoveTile) {
    const Node& view = ViewOf(*extraMoveTile.Parent());
    gameplayState->Hud().StoppingCondition().MovementPresenter().HandleExtraMovesEffect(view.WorldPosition(),
                                                                                        extraMoveTile.moveAmount);
}
