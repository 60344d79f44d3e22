/*
 * Answers a combo of matches with a sound. The combo count goes unchanged to the
 * GameplaySoundManager found through the service locator, which must be registered by the time a
 * combo is reported.
 */
#include "board/engine/MatchingComboSystem.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "board/view/screen/PresentationController.h"
#include "kit/Type.h"

namespace {

class MatchingComboPresentationHandlerImp : public Base, public MatchingComboPresentationHandler {
  public:
    void HandleCombo(int comboCount) override;
};

const Named<MatchingComboPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.MatchingComboPresentationHandlerImp");

}  // namespace

void MatchingComboPresentationHandlerImp::HandleCombo(int comboCount) {
    ServiceLocator::Find<GameplaySoundManager>().PlayMatchSound(comboCount);
}
