/*
 * Shows the cat walking, striking and receiving beads, and calls the rules' delegates as the
 * animations end. SwapCat, Hit and MoveCatToFood each work out the direction from the cat to its
 * target, start the cat's animation and hand over a delegate built by SittingDown as the
 * completion. Gather stands apart: it flies a tile to the cat through FlyingPort and removes that
 * tile's presenter afterwards.
 */
#include "board/mechanics/CatColoredBeadTargetGatheringDestructionHandler.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/view/ViewOf.h"
#include "board/view/pieces/CatTilePresenter.h"
#include "board/view/ports/FlyingPort.h"
#include "board/view/ports/SwappingPresentationHandlerImp.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

namespace {

// Shows how the cat walks and strikes, and the beads that fly to it before it does so.
class CatManagementSystemPresentationPort : public FlyingPort,
                                            public CatManagementSystemPort,
                                            public CatColoredBeadTargetGatheringPresentationHandler {
  public:
    void SwapCat(Cat& cat, CellStack& target, Delegate<> onComplete) override;
    void Hit(Cat& cat, CellStack& target, Delegate<> onHit, Delegate<> onComplete) override;
    void MoveCatToFood(Cat& cat, CatFood& catFood, Delegate<> onComplete) override;
    void Gather(Tile& tile, Cat& cat, Delegate<> onDetached, Delegate<> onGathered) override;
    void Describe(Fields& field) override;

  private:
    // Lets the cat sit down again before the rules go on.
    Delegate<> SittingDown(Cat& cat, Direction direction, Delegate<> onComplete);

    float movementAnimationDuration = 0;
    Ease movementAnimationCurve = Ease::Linear;
    Ref<SwappingPresentationHandlerImp> swappingPresentationHandler;
};

const Named<CatManagementSystemPresentationPort, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.CatManagementSystemPresentationPort");

// A tile's parent is its tile stack, and the parent of that stack is the square. The tile must be
// on the board, as both parents are dereferenced.
CellStack& SquareOf(const Tile& tile) { return *tile.Parent()->Parent(); }

// The target comes first in the arguments, but the direction runs from the cat's square to the
// target.
Direction DirectionTo(const CellStack& target, const Cat& cat) {
    return RelativeDirectionOf(SquareOf(cat).Position(), target.Position());
}

}  // namespace

Delegate<> CatManagementSystemPresentationPort::SittingDown(Cat& cat, Direction direction, Delegate<> onComplete) {
    // The direction is stored because the model may have moved the cat by the time this runs, and
    // the squares would then give another result. The cat goes idle before onComplete, which may
    // start its next move. The cat is held by reference and must live until then.
    return {*this, [&cat, direction, onComplete] {
                ViewOf<CatTilePresenter>(cat).PlayIdle(direction);
                onComplete();
            }};
}

void CatManagementSystemPresentationPort::SwapCat(Cat& cat, CellStack& target, Delegate<> onComplete) {
    const Direction direction = DirectionTo(target, cat);
    ViewOf<CatTilePresenter>(cat).PlayMoveAnimation(direction);
    swappingPresentationHandler->HandleSwap(SquareOf(cat), target, movementAnimationDuration, movementAnimationCurve,
                                            SittingDown(cat, direction, std::move(onComplete)));
}

void CatManagementSystemPresentationPort::Hit(Cat& cat, CellStack& target, Delegate<> onHit, Delegate<> onComplete) {
    const Direction direction = DirectionTo(target, cat);
    // Only onComplete is wrapped: onHit goes to the attack animation unchanged, so the cat is not
    // made idle at the moment of the hit.
    ViewOf<CatTilePresenter>(cat).PlayAttackAnimation(direction, std::move(onHit),
                                                      SittingDown(cat, direction, std::move(onComplete)));
}

void CatManagementSystemPresentationPort::MoveCatToFood(Cat& cat, CatFood& catFood, Delegate<> onComplete) {
    const Direction direction = DirectionTo(SquareOf(catFood), cat);
    PresenterOf(catFood)->Owner().SetLogicPositionUpdateFlag(false);  // stays, though its model swaps with the cat
    ViewOf<CatTilePresenter>(cat).PlayMoveAnimation(direction);
    // Only the cat's stack slides here, so the swap handler is not involved, but the duration and
    // curve are the same as in SwapCat.
    Movements::Slide(*cat.Parent(), SquareOf(catFood), movementAnimationDuration,
                     SittingDown(cat, direction, std::move(onComplete)), movementAnimationCurve);
}

void CatManagementSystemPresentationPort::Gather(Tile& tile, Cat& cat, Delegate<> onDetached, Delegate<> onGathered) {
    // The end of the flight is the cat's world position at the time of this call.
    FlyingPort::Gather(PresenterOf(tile)->GetNode(), PresenterOf(cat)->GetNode().WorldPosition(), std::move(onDetached),
                       {*this, [&tile, onGathered] {
                            onGathered();
                            // The presenter is looked up again after onGathered, because that call
                            // may already have removed it.
                            if (const auto view = PresenterOf(tile)) view->Destroy();
                        }});
}

void CatManagementSystemPresentationPort::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("movementAnimationDuration", movementAnimationDuration);
    field("movementAnimationCurve", movementAnimationCurve);
    field("swappingPresentationHandler", swappingPresentationHandler);
}
