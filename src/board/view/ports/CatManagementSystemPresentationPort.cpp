#include "board/view/ports/CatManagementSystemPresentationPort.h"

#include "board/view/ViewOf.h"
#include "board/view/pieces/CatTilePresenter.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<CatManagementSystemPresentationPort, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.CatManagementSystemPresentationPort");

namespace {

CellStack& SquareOf(const Tile& tile) { return *tile.Parent()->Parent(); }

Direction DirectionTo(const CellStack& target, const Cat& cat) {
    return RelativeDirectionOf(SquareOf(cat).Position(), target.Position());
}

}  // namespace

Delegate<> CatManagementSystemPresentationPort::SittingDown(Cat& cat, Direction direction, Delegate<> onComplete) {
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
    ViewOf<CatTilePresenter>(cat).PlayAttackAnimation(direction, std::move(onHit),
                                                      SittingDown(cat, direction, std::move(onComplete)));
}

void CatManagementSystemPresentationPort::MoveCatToFood(Cat& cat, CatFood& catFood, Delegate<> onComplete) {
    const Direction direction = DirectionTo(SquareOf(catFood), cat);
    ViewOf<CatTilePresenter>(cat).PlayMoveAnimation(direction);
    Movements::Slide(*cat.Parent(), SquareOf(catFood), movementAnimationDuration,
                     SittingDown(cat, direction, std::move(onComplete)), movementAnimationCurve);
}

void CatManagementSystemPresentationPort::Gather(Tile& tile, Cat& cat, Delegate<> onDetached, Delegate<> onGathered) {
    FlyingPort::Gather(PresenterOf(tile)->GetNode(), PresenterOf(cat)->GetNode().WorldPosition(), std::move(onDetached),
                       {*this, [&tile, onGathered] {
                            onGathered();
                            if (const auto left = PresenterOf(tile)) left->Destroy();
                        }});
}

void CatManagementSystemPresentationPort::Describe(Fields& field) {
    FlyingPort::Describe(field);
    field("movementAnimationDuration", movementAnimationDuration);
    field("movementAnimationCurve", movementAnimationCurve);
    field("swappingPresentationHandler", swappingPresentationHandler);
}
