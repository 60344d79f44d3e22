#include "board/view/TileStackPresenter.h"

#include <ranges>

#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/Events.h"
#include "board/view/TilePresenterFactory.h"
#include "kit/ValueType.h"
#include "ui/players/GameplaySounds.h"

void TileStackPresenter::Setup(TileStack& newTileStack, TilePresenterFactory& tilePresenterFactory,
                               Delegate<TileStackPresenter&> newOnLeft) {
    tileStack = newTileStack;
    onLeft = std::move(newOnLeft);
    shouldUpdateToLogicalPositon = true;
    tileStack->AddComponent(*this);
    destroyed = tileStack->onDestroyed.Connect(*this, &TileStackPresenter::OnTileStackDestroyed);
    physics = {};
    if (!tileStack->IsDepleted() && !As<Sand>(tileStack->Top()))
        physics = tileStack->componentCache.tileStackPhysicalState->onPhysicalStateChanged.Connect(
            *this, &TileStackPresenter::OnPhysicalStateChanged);
    for (Tile& tile : std::ranges::subrange(tileStack->Stack().begin(), tileStack->Stack().end()) | std::views::reverse)
        SetupTilePresentationFor(tile, tilePresenterFactory);
}

void TileStackPresenter::SetupTilePresentationFor(Tile& tile, TilePresenterFactory& tilePresenterFactory) {
    tilePresenterFactory.CreateFor(tile, *contentTransform).Setup(tile, *this);
}

void TileStackPresenter::OnPhysicalStateChanged(PhysicsState state) {
    if (state != PhysicsState::Resting) return;
    animationPlayer->Play("Bounce");
    if (ServiceLocator::Has<GameplaySounds>()) ServiceLocator::Find<GameplaySounds>().TryPlay("sounds/stop", false, 1);
}

void TileStackPresenter::OnTileStackDestroyed() {
    destroyed = {};
    physics = {};
    for (std::size_t i = contentTransform->ChildCount(); i-- > 0;)
        contentTransform->ChildAt(i).Get<TilePresenter>()->Destroy();
    tileStack = nullptr;
    onLeft(*this);
}

void TileStackPresenter::UpdatePosition(const BoardDimensions& dimensions) {
    if (shouldUpdateToLogicalPositon)
        GetNode().SetPosition(dimensions.LogicalPosToPresentaionalPos(tileStack->Position()));
}

void TileStackPresenter::Lean(Vector2 offset) { contentTransform->SetPosition(offset); }

void TileStackPresenter::OnPress(const PointerEvent& event) {
    if (event.id == 0) ServiceLocator::Find<EventManager>().Propagate(TileStackPresenterClickedEvent(*this), this);
}

void TileStackPresenter::OnRelease(const PointerEvent& event) {
    if (event.id == 0) ServiceLocator::Find<EventManager>().Propagate(TileStackPresenterReleasedEvent(*this), this);
}

void TileStackPresenter::OnDrag(const PointerEvent& event) {
    ServiceLocator::Find<EventManager>().Propagate(TileStackPresenterDraggedEvent(*this, event), this);
}

void TileStackPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("contentTransform", contentTransform);
    field("animationPlayer", animationPlayer);
}
