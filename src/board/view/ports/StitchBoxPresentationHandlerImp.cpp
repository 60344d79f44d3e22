#include "board/view/ports/StitchBoxPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/StitchBoxTilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<StitchBoxPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.StitchBoxPresentationHandlerImp");

void StitchBoxPresentationHandlerImp::Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted,
                                              Delegate<> onAnimationCompleted) {
    auto& view = ViewOf<StitchBoxTilePresenter>(stitchBox);
    view.HideAllConnectors();
    view.PlayDestroyAnimation(std::move(onAnimationCompleted));
    DelayCall(Seconds(destroyDelay), onWaitingCompleted);
}

void StitchBoxPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("destroyDelay", destroyDelay);
}
