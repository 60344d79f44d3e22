/*
 * Plays the end of a stitch box and tells the rules two things separately: when the next box may
 * go, and when this one's animation is over.
 */
#include "board/mechanics/StitchBoxSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/StitchBoxTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class StitchBoxPresentationHandlerImp : public Base, public StitchBoxPresentationHandler {
  public:
    void Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted, Delegate<> onAnimationCompleted) override;
    void Describe(Fields& field) override;

  private:
    float destroyDelay = 0;  // seconds until the next box disappears
};

const Named<StitchBoxPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.StitchBoxPresentationHandlerImp");

}  // namespace

void StitchBoxPresentationHandlerImp::Destroy(StitchBox& stitchBox, Delegate<> onWaitingCompleted,
                                              Delegate<> onAnimationCompleted) {
    auto& view = ViewOf<StitchBoxTilePresenter>(stitchBox);
    // Connectors go before the animation starts, so no link is left hanging on a box that is
    // disappearing.
    view.HideAllConnectors();
    view.PlayDestroyAnimation(std::move(onAnimationCompleted));
    // The delay counts from the start of the animation, not its end: with 0.2 and an animation of
    // 1 second, the next box can go 0.8 seconds before this one is done.
    DelayCall(Seconds(destroyDelay), onWaitingCompleted);
}

void StitchBoxPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("destroyDelay", destroyDelay);
}
