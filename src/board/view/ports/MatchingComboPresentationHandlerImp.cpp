#include "board/view/ports/MatchingComboPresentationHandlerImp.h"

#include "board/view/screen/GameplaySoundManager.h"

void MatchingComboPresentationHandlerImp::HandleCombo(int comboCount) {
    ServiceLocator::Find<GameplaySoundManager>().PlayMatchSound(comboCount);
}
