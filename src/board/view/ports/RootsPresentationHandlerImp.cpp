#include "board/view/ports/RootsPresentationHandlerImp.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "kit/Type.h"

const Named<RootsPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RootsPresentationHandlerImp");

void RootsPresentationHandlerImp::HandleHeadGrowth(Roots& head) {
    ViewOf<RootsTilePresenter>(head).PlayGrowAnimation({});
}

void RootsPresentationHandlerImp::HandleGrowth(RootsBody& body, Delegate<> onCompleted) {
    ViewOf<RootsTilePresenter>(body).PlayGrowAnimation(std::move(onCompleted));
}

void RootsPresentationHandlerImp::HandleHeadAnimation(Roots& head) {
    ViewOf<RootsTilePresenter>(head).PlayIdleAnimation();
}

void RootsPresentationHandlerImp::Destroy(RootsBody& body, Delegate<> onCompleted) {
    if (const auto view = As<RootsTilePresenter>(PresenterOf(body)))
        view->PlayDestroyAnimation(std::move(onCompleted));
    else  // a hit took it
        onCompleted();
}
