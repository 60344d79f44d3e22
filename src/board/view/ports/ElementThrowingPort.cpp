/*
 * Sends an element to a square and lets it burst there, with onBurst as the one signal back.
 */
#include "board/view/ports/ElementThrowingPort.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/ChickenNestTilePresenter.h"
#include "board/view/pieces/ThrownElementPresenter.h"

void ElementThrowingPort::Throw(ThrownElementPresenter& element, const CellStack& target, Delegate<> onBurst) {
    element.PlayPopingEffect();
    ScaleTo(element.GetNode(), 1, 0.25f);
    Movements::Gather(element.GetNode(), *effectTarget, ViewOf(target).WorldPosition(), movementInfo,
                      {*this, [element = Ref(element), onBurst] {
                           // Without the element there is no effect to wait for, so the caller is
                           // told at once.
                           if (!element) return onBurst();
                           element->PlayDestroyEffect(onBurst);
                       }});
}
