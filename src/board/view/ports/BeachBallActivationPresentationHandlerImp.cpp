#include "board/view/ports/BeachBallActivationPresentationHandlerImp.h"

#include "board/model/kinds/ColorCollectors.h"
#include "board/view/pieces/BeachBallTilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BeachBallActivationPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BeachBallActivationPresentationHandlerImp");

void BeachBallActivationPresentationHandlerImp::Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) {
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
