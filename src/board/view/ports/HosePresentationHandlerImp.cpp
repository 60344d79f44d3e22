/*
 * Shows a hose getting shorter. Roll hides the head and puts it where the next piece is while that
 * piece is destroyed, and SetHoseHeadVisual then turns the head and shows it again. Destroy ends
 * the hose with a burst of water and the destroy animation of the piece after the head.
 */
#include "board/mechanics/HoseSystem.h"
#include "board/view/BoardBursts.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/HoseTilePresenter.h"
#include "foundation/platform/Base.h"
#include "kit/Type.h"

namespace {

class HosePresentationHandlerImp : public Base, public HosePresentationHandler {
  public:
    void Roll(HoseHead& hoseHead, Direction directionFromNextTile, Delegate<> onComplete) override;
    void SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) override;
    void Destroy(HoseHead& hoseHead, Delegate<> onComplete) override;
};

const Named<HosePresentationHandlerImp, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.HosePresentationHandlerImp");

}  // namespace

void HosePresentationHandlerImp::Roll(HoseHead& hoseHead, Direction directionFromNextTile, Delegate<> onComplete) {
    const Hose& next = *hoseHead.NextTile();
    TileStackPresenter& head = PresenterOf(hoseHead)->Owner();
    // Keeps the head's stack from following its logic position while it is hidden;
    // SetHoseHeadVisual turns this back on.
    head.SetLogicPositionUpdateFlag(false);
    head.SetVisible(false);
    head.GetNode().SetWorldPosition(PresenterOf(next)->Owner().GetNode().WorldPosition());
    ViewOf<HoseTilePresenter>(next).PlayDestroyAnimation(directionFromNextTile, std::move(onComplete));
    // Starts behind the destroyed piece: with three pieces after the head, the first is destroyed
    // while the second and third play the hit.
    for (Ptr<const Hose> piece = next.NextTile(); piece; piece = piece->NextTile())
        ViewOf<HoseTilePresenter>(*piece).PlayHitAnimation();
}

void HosePresentationHandlerImp::SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) {
    auto& view = ViewOf<HoseHeadTilePresenter>(hoseHead);
    view.SetRigboneRotation(directionToNextTile);
    view.Owner().SetLogicPositionUpdateFlag(true);
    view.Owner().SetVisible(true);
}

void HosePresentationHandlerImp::Destroy(HoseHead& hoseHead, Delegate<> onComplete) {
    TilePresenter& head = *PresenterOf(hoseHead);
    ServiceLocator::Find<BoardBursts>().Play("water", head.GetNode().WorldPosition());
    head.Play("pop");
    // onComplete hangs on this piece, not on the head's pop, so a next piece must exist.
    ViewOf<HoseTilePresenter>(*hoseHead.NextTile()).PlayDestroyAnimation(Direction::None, std::move(onComplete));
}
