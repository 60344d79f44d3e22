/*
 * Turns the steps of several board machines into movement and effects: a vacuum cleaner sweeping
 * its path, a hose rolling up, a beach ball going off and compasses turning. Each method finds the
 * presenter of the model piece it is given and drives that. Where the logic waits, its callback is
 * passed along the chain of effects. The hose methods depend on one another, since Roll hides the
 * head and SetHoseHeadVisual brings it back.
 */
#include "board/view/ports/MachinePorts.h"

#include "board/model/kinds/ColorCollectors.h"
#include "board/view/BoardBursts.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/BeachBallTilePresenter.h"
#include "board/view/pieces/CompassTilePresenter.h"
#include "board/view/pieces/HoseTilePresenters.h"
#include "board/view/pieces/VacuumCleanerTilePresenter.h"
#include "kit/ValueType.h"

void VacuumCleanerActivationPresentationHandlerImp::Activate(VacuumCleaner& vacuumCleaner,
                                                             const std::vector<Ptr<CellStack>>& path,
                                                             Delegate<CellStack&> onCellStackReached,
                                                             Delegate<> onCompleted) {
    const Ref<VacuumCleanerTilePresenter> view = ViewOf<VacuumCleanerTilePresenter>(vacuumCleaner);
    // The node changes parent but keeps its place in the world, so the cleaner doesn't jump before
    // it starts to move.
    view->Owner().GetNode().SetParent(*targetContainer, Keep::World);
    // The view is tested again because it may be gone when the sweep ends. The logic is told of
    // the completion in either case, or it would wait forever.
    const auto arrive = [view, onCompleted] {
        if (view) view->PlayEndEffect();
        onCompleted();
    };
    view->PlayStartEffect({*this, [this, view, path, onCellStackReached, arrive] {
                               if (view) view->PlayMovingEffect();
                               // If the view has gone, this handler's own node is swept instead.
                               // The cell stacks along the path are then still reported and the
                               // completion still comes, only without a visible cleaner. The path
                               // is captured by copy because the start effect has to finish first.
                               Movements::Sweep(view ? view->GetNode() : GetNode(), path, UnitsPerSecond(moveSpeed),
                                                onCellStackReached, {*this, arrive});
                           }});
}

void VacuumCleanerActivationPresentationHandlerImp::Describe(Fields& field) {
    Base::Describe(field);
    field("moveSpeed", moveSpeed);
    field("targetContainer", targetContainer);
}

// --- Hoses: the head goes into the square of the next piece, which shows that and is gone.

void HosePresentationHandlerImp::Roll(HoseHead& hoseHead, Direction directionFromNextTile, Delegate<> onComplete) {
    // The head must have a next piece, as the pointer is used unchecked.
    const Hose& next = *hoseHead.NextTile();
    TileStackPresenter& head = PresenterOf(hoseHead)->Owner();
    // The head stops following its logical position before it is hidden and moved, so that updates
    // from the model don't pull it away from the next piece's square.
    head.SetLogicPositionUpdateFlag(false);
    head.SetVisible(false);
    head.GetNode().SetWorldPosition(PresenterOf(next)->Owner().GetNode().WorldPosition());
    ViewOf<HoseTilePresenter>(next).PlayDestroyAnimation(directionFromNextTile, std::move(onComplete));
    // Starts behind the piece that is being destroyed. With pieces A, B and C after the head, A
    // plays the destroy animation and carries onComplete, while B and C only play a hit.
    for (Ptr<const Hose> piece = next.NextTile(); piece; piece = piece->NextTile())
        ViewOf<HoseTilePresenter>(*piece).PlayHitAnimation();
}

void HosePresentationHandlerImp::SetHoseHeadVisual(HoseHead& hoseHead, Direction directionToNextTile) {
    auto& view = ViewOf<HoseHeadTilePresenter>(hoseHead);
    // The rotation is set while the head is still hidden after a Roll, so it reappears already
    // facing its next piece.
    view.SetRigboneRotation(directionToNextTile);
    view.Owner().SetLogicPositionUpdateFlag(true);
    view.Owner().SetVisible(true);
}

void HosePresentationHandlerImp::Destroy(HoseHead& hoseHead, Delegate<> onComplete) {
    // The burst comes before Roll, which moves the head's stack to the next piece; afterwards it
    // would play in the wrong square.
    ServiceLocator::Find<BoardBursts>().Play("water", PresenterOf(hoseHead)->GetNode().WorldPosition());
    Roll(hoseHead, Direction::None, std::move(onComplete));
}

void BeachBallActivationPresentationHandlerImp::Activate(BeachBallMainTile& beachBallMainTile, Delegate<> onCompleted) {
    // The presenter is looked up after the delay, not before, so the view used is the one present
    // at that moment. Without a beach ball presenter, onCompleted is called directly to keep the
    // logic going. The tile is captured by reference and must outlive the delay.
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

void CompassPresentHandlerImp::Rotate(const Compasses& allCompassBoard, Direction currentDirection) {
    // The compasses share one direction, so the same value goes to each. A tile whose presenter is
    // not a CompassTilePresenter is passed over.
    for (const Ptr<CompassTile> compass : allCompassBoard)
        if (const auto view = As<CompassTilePresenter>(PresenterOf(*compass)))
            view->SetRotationCompass(currentDirection);
}
