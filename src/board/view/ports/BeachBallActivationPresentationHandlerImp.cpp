/*
 * Waits a set time, then plays the activation effect of a beach ball tile and has completion
 * reported through the caller's delegate. Activate only schedules this work. The presenter is
 * looked up when the delay ends, and if none is found the delegate is called directly, so the
 * caller still moves on.
 */
#include "board/engine/BeachBallActivationSystem.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/view/pieces/BeachBallTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

class BeachBallActivationPresentationHandlerImp : public Base, public BeachBallActivationPresentationHandler {
  public:
    void Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) override;
    void Describe(Fields& field) override;

  private:
    float activationDelay = 0;
};

const Named<BeachBallActivationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BeachBallActivationPresentationHandlerImp");

}  // namespace

void BeachBallActivationPresentationHandlerImp::Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) {
    // The tile is captured by reference and must outlive the delay; the delegate is copied into
    // the lambda.
    DelayCall(Seconds(activationDelay), [&beachBallMainTile, onCompleted] {
        if (const auto view = As<BeachBallTilePresenter>(PresenterOf(beachBallMainTile)))
            view->PlayActivationEffect(onCompleted);
        else
            onCompleted();
    });
}

void BeachBallActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("activationDelay", activationDelay);
}
