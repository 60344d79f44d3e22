/*
 * Passes two small events of the rules on to the screen: an extra move to the move counter in the
 * hud, a combo to the sounds.
 */
#include "board/view/ports/SmallPorts.h"

#include "board/model/TileStack.h"
#include "board/model/kinds/Collectables.h"
#include "board/view/TileStackPresenter.h"
#include "board/view/hud/LevelStatePresentationController.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "board/view/screen/GameplayState.h"

void ExtraMoveApplyingPresentationPortImp::PlayExtraMoveEffect(ExtraMove& extraMoveTile) {
    // The tile must still lie in a stack with a presenter, as the effect starts from that stack's
    // position.
    const Node& view = extraMoveTile.Parent()->GetComponent<TileStackPresenter>()->GetNode();
    gameplayState->Hud().StoppingCondition().MovementPresenter().HandleExtraMovesEffect(view.WorldPosition(),
                                                                                        extraMoveTile.moveAmount);
}

void MatchingComboPresentationHandlerImp::HandleCombo(int comboCount) {
    ServiceLocator::Find<GameplaySoundManager>().PlayMatchSound(comboCount);
}
