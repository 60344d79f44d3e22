#include "board/view/ports/MatchingComboPresentationHandlerImp.h"

#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"

const Named<MatchingComboPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.MatchingComboPresentationHandlerImp");

void MatchingComboPresentationHandlerImp::HandleCombo(int comboCount) {
    ServiceLocator::Find<GameplaySoundManager>().PlayMatchSound(comboCount);
}
