#include "board/view/TileStackPresenter.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "board/model/CellStack.h"
#include "board/model/Tile.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/Portals.h"
#include "board/view/Events.h"
#include "board/view/TilePresenterFactory.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/motion/Tween.h"

const Named<TileStackPresenter, Base> named("Zoror3.Presentation.Gameplay.TileStackPresenter");

namespace {

// Another piece takes the place of this one, which shrinks underneath it.
void GiveWay(TilePresenter& view, Node& container) {
    view.GetNode().SetParent(container, Keep::World);
    view.GetNode().SetIndex(0);
    ScaleTo(view.GetNode(), 0, 0.15f).OnComplete({view, [&view] { view.Destroy(); }});
}

}  // namespace

void TileStackPresenter::Setup(TileStack& newTileStack, TilePresenterFactory& tilePresenterFactory,
                               Delegate<TileStackPresenter&> newOnGone) {
    tileStack = newTileStack;
    onGone = std::move(newOnGone);
    shouldUpdateToLogicalPositon = true;
    lastPosition = {-9, -9};  // off the board, so that the first position counts as a jump
    GetNode().SetScale(1);
    animationPlayer->Stop();
    StopMotion(*contentTransform);
    contentTransform->SetPosition({});
    contentTransform->SetScale(1);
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
    TilePresenter& view = tilePresenterFactory.CreateFor(tile, *contentTransform);
    view.Setup(tile, *this);
    const std::size_t last = contentTransform->ChildCount() - 1;
    if (last == 0) return;
    const Ptr<TilePresenter> below = contentTransform->ChildAt(last - 1).Get<TilePresenter>();
    if (below && below->PeeksOut()) view.GetNode().SetIndex(last - 1);
}

void TileStackPresenter::OnPhysicalStateChanged(PhysicsState state) {
    if (state != PhysicsState::Resting) return;
    animationPlayer->Play("Bounce");
    if (ServiceLocator::Has<GameplaySoundManager>())
        ServiceLocator::Find<GameplaySoundManager>().PlayTileStopSoundEffect();
}

void TileStackPresenter::OnTileStackDestroyed() {
    destroyed = {};
    physics = {};
    for (const Tile& tile : tileStack->Stack()) {
        const Ptr<TilePresenter> view = PresenterOf(tile);
        if (!view) continue;
        if (As<const ColoredBead>(tile) && view->GetNode().IsWithin(GetNode()))
            GiveWay(*view, *GetNode().Parent());
        else
            view->Destroy();  // even a view that has already left this node
    }
    for (std::size_t i = contentTransform->ChildCount(); i-- > 0;) {
        Node& child = contentTransform->ChildAt(i);
        if (const Ptr<TilePresenter> view = child.Get<TilePresenter>())
            view->Destroy();
        else
            child.Destroy();  // something that an event put on the piece
    }
    tileStack = nullptr;
    onGone(*this);
}

void TileStackPresenter::UpdatePosition(const BoardDimensions& dimensions) {
    if (!shouldUpdateToLogicalPositon) return;
    GetNode().SetPosition(dimensions.LogicalPosToPresentaionalPos(tileStack->Position()));
    ShowComingIn();
}

// A piece starts next to its entrance, where another piece may be. So it grows from nothing while it comes in.
void TileStackPresenter::ShowComingIn() {
    const FloatVector2 position = tileStack->Position();
    const float step = std::abs(position.x - lastPosition.x) + std::abs(position.y - lastPosition.y);
    // A piece that jumps is new or comes out of a portal: nothing else moves by more than two squares at once. A portal
    // may be only two squares from its exit, so at an exit more than one square is a jump.
    if (step > 2 || (step > 1 && tileStack->Parent()->HasAttachment<PortalExit>())) {
        entrance = tileStack->Parent()->Position();
        side = std::clamp(position.y - entrance.y, -1.f, 1.f);
        GetNode().SetScale(1);
    }
    lastPosition = position;
    if (side == 0) return;
    const float distance = std::max((position.y - entrance.y) * side, 0.f);
    GetNode().SetScale(1 - std::min(distance, 1.f));
    if (distance == 0) side = 0;
}

void TileStackPresenter::Lean(Vector2 offset) { contentTransform->SetPosition(offset); }

void TileStackPresenter::StopLeaning() {
    if (contentTransform->Position() != Vector3()) MoveTo(*contentTransform, {}, 0.12f);
}

void TileStackPresenter::OnPress(const PointerEvent& event) {
    EventManager& events = Events();
    if (event.id < Input::RightButton) events.Propagate(TileStackPresenterClickedEvent(*this), this);
    if (event.id == Input::RightButton) events.Propagate(TileStackPresenterRightClickedEvent(*this), this);
}

void TileStackPresenter::OnRelease(const PointerEvent& event) {
    Events().Propagate(TileStackPresenterReleasedEvent(*this), this);
}

void TileStackPresenter::OnDrag(const PointerEvent& event) {
    Events().Propagate(TileStackPresenterDraggedEvent(*this, event), this);
}

void TileStackPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("contentTransform", contentTransform);
    field("animationPlayer", animationPlayer);
}
