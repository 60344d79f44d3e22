/*
 * Flies copies of one template node along a curve, either to a cell stack or to a fixed removal
 * target. Both moves place a copy in the movement container and hand it to the same flight, which
 * starts after moveDelay and destroys the copy at the end. They differ in when the copy becomes
 * visible.
 */
#include "board/view/pieces/LadyBugElementPresenter.h"

#include "board/view/ViewOf.h"
#include "board/view/ports/Movements.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Rig.h"

const Named<LadyBugElementPresenter, Base> named("Zoror3.Presentation.Gameplay.Tiles.LadyBugElementPresenter");

void LadyBugElementPresenter::MoveTilePresentationTo(const CellStack& targetCellStack, Node& movementContainer,
                                                     const CurvedMovementInfo& movementInfo, Delegate<> onPlaced) {
    Node& ladyBug = movingVisualMolde->Copy(movementContainer);
    ladyBug.SetWorldPosition(movingVisualMolde->WorldPosition());
    // The target is read now, so a stack that moves later is not followed.
    Fly(ladyBug, ViewOf(targetCellStack).WorldPosition(), movementInfo, std::move(onPlaced));
    // Uses the same delay as the flight, so the copy is switched on as it sets off. It may be gone
    // by then, hence the check.
    DelayCall(Seconds(moveDelay), [ladyBug = Ref(ladyBug)] {
        if (ladyBug) ladyBug->SetActive(true);
    });
}

void LadyBugElementPresenter::MoveTilePresentationOut(Node& view, Node& movementContainer,
                                                      const CurvedMovementInfo& movementInfo, Delegate<> onComplete) {
    Node& ladyBug = movingVisualMolde->Copy(movementContainer);
    ladyBug.SetWorldPosition(view.WorldPosition());
    // Shown at once in the view's place, so the bug stays visible while the flight waits out
    // moveDelay.
    ladyBug.SetActive(true);
    view.SetActive(false);
    Fly(ladyBug, removeTarget->WorldPosition(), movementInfo, std::move(onComplete));
}

void LadyBugElementPresenter::Fly(Node& ladyBug, Vector3 target, const CurvedMovementInfo& movementInfo,
                                  Delegate<> onComplete) {
    ladyBug.Get<Rig>()->Play(animationName, {.loop = true});
    Movements::Fly(ladyBug, target, movementInfo)
        .SetDelay(moveDelay)
        .OnComplete({*this, [ladyBug = Ref(ladyBug), onComplete] {
                         if (ladyBug) ladyBug->Destroy();
                         onComplete();
                     }});
}

void LadyBugElementPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("animationName", animationName);
    field("moveDelay", moveDelay);
    field("removeTarget", removeTarget);
    field("movingVisualMolde", movingVisualMolde);
}
