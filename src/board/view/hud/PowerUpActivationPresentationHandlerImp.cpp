/*
 * Answers each power-up with a new copy of its effect and hands over the callbacks through which
 * the caller learns of the progress. Make does the copying for all three handlers and puts the
 * copies into targetContainer. The sounds of the broom and the hand are started before their
 * effects and do not depend on the copies.
 */
#include "board/view/hud/PowerUpActivationPresentationHandlerImp.h"

#include "board/model/CellStack.h"
#include "board/view/ViewOf.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<PowerUpActivationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.PowerUpActivationPresentationHandlerImp");

namespace {

// Stays silent when no sound manager is registered, so the effects also play without one.
void PlaySound(std::string_view clip) {
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().TryPlay(clip, false, 1);
}

}  // namespace

// Copies the effect's whole node and returns the component of the copy. The template itself is
// never played, so two runs of the same effect do not share their state.
template <class Effect>
Effect& PowerUpActivationPresentationHandlerImp::Make(const Ref<Effect>& effect) const {
    Node& made = effect->GetNode().Copy(*targetContainer);
    made.SetActive(true);
    return *made.template Get<Effect>();
}

void PowerUpActivationPresentationHandlerImp::HandleHammer(CellStack& target, Delegate<> onCompleted) {
    HammerPowerUpEffect& hammer = Make(hammerPowerUpEffect);
    // Play is not told the target, so the hammer has to be placed here. The broom and the hand
    // place themselves.
    hammer.GetNode().SetWorldPosition(ViewOf(target).WorldPosition());
    hammer.Play(std::move(onCompleted));
}

void PowerUpActivationPresentationHandlerImp::HandleBroom(Squares horizontals, Squares verticals,
                                                          Delegate<CellStack&> onCompletedOnStack,
                                                          Delegate<> onCompleted) {
    PlaySound(broomSound);
    // Both lists are built anew from their ranges, because the broom is still sweeping after this
    // call has returned.
    Make(broomPowerUpEffect)
        .Play({horizontals.begin(), horizontals.end()}, {verticals.begin(), verticals.end()},
              std::move(onCompletedOnStack), std::move(onCompleted));
}

void PowerUpActivationPresentationHandlerImp::HandleHand(CellStack& origin, CellStack& destination,
                                                         Delegate<> onCompleted) {
    PlaySound(handSound);
    Make(handPowerUpEffect).Play(origin, destination, std::move(onCompleted));
}

void PowerUpActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("hammerPowerUpEffect", hammerPowerUpEffect);
    field("broomPowerUpEffect", broomPowerUpEffect);
    field("handPowerUpEffect", handPowerUpEffect);
    field("targetContainer", targetContainer);
    field("broomSound", broomSound);
    field("handSound", handSound);
}
