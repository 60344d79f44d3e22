/*
 * Passes growth, idling and destruction of roots on to their tile presenters, for the growing and
 * the destroying mechanic alike. Growth and idling count on the view being there, whereas
 * destruction looks it up first, since the body may have lost it by then.
 */
#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/RootsTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class RootsPresentationHandlerImp : public Base,
                                    public RootsGrowPresentationHandler,
                                    public RootsDestructionPresentationHandler {
  public:
    void HandleHeadGrowth(Roots& head) override;
    void HandleGrowth(RootsBody& body, Delegate<> onCompleted) override;
    void HandleHeadAnimation(Roots& head) override;
    void Destroy(RootsBody& body, Delegate<> onCompleted) override;
};

const Named<RootsPresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.RootsPresentationHandlerImp");

}  // namespace

void RootsPresentationHandlerImp::HandleHeadGrowth(Roots& head) {
    // The empty delegate means that nobody waits for the head to grow; only the growth of a body
    // part reports its end.
    ViewOf<RootsTilePresenter>(head).PlayGrowAnimation({});
}

void RootsPresentationHandlerImp::HandleGrowth(RootsBody& body, Delegate<> onCompleted) {
    ViewOf<RootsTilePresenter>(body).PlayGrowAnimation(std::move(onCompleted));
}

void RootsPresentationHandlerImp::HandleHeadAnimation(Roots& head) {
    ViewOf<RootsTilePresenter>(head).PlayIdleAnimation();
}

void RootsPresentationHandlerImp::Destroy(RootsBody& body, Delegate<> onCompleted) {
    // The callback has to be called with or without a view, or the rules would go on waiting.
    // Without one, it runs before Destroy returns.
    if (const auto view = As<RootsTilePresenter>(PresenterOf(body)))
        view->PlayDestroyAnimation(std::move(onCompleted));
    else  // a hit has already destroyed it
        onCompleted();
}
