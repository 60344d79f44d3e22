#include "board/view/BoardPresentationInputController.h"

#include <cmath>

#include "board/engine/InputSystem.h"
#include "board/model/Tile.h"
#include "board/model/components/UserInteractionProperties.h"
#include "board/view/Events.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BoardPresentationInputController, Base> named(
    "Zoror3.Presentation.Gameplay.BoardPresentationInputController");

namespace {

bool IsSwappable(const TileStack& tileStack) {
    return !tileStack.IsDepleted() && tileStack.Top().GetComponent<TileUserInteractionProperties>()->isSwappable;
}

}  // namespace

void BoardPresentationInputController::Start() {
    ServiceLocator::Find<EventManager>().Register(*this);
    selectionFrame->SetActive(false);
    inputSystem = boardPresenter->GetGameplaySystem<InputSystem>();
}

void BoardPresentationInputController::OnEvent(const GameEvent& event, Ptr<Living>) {
    if (const auto pressed = As<TileStackPresenterClickedEvent>(event)) OnPressed(pressed->tileStackPresenter);
    if (const auto pressed = As<CellStackPresenterClickedEvent>(event)) OnPressed(pressed->cellStackPresenter);
    if (const auto dragged = As<TileStackPresenterDraggedEvent>(event))
        OnDragged(dragged->tileStackPresenter, dragged->eventData);
    if (const auto released = As<TileStackPresenterReleasedEvent>(event)) released->tileStackPresenter.StopLeaning();
}

void BoardPresentationInputController::OnPressed(TileStackPresenter& pressed) {
    TileStack& target = pressed.GetTileStack();
    if (const Ptr<TileStack> selected = Selected()) {
        if (selected.Get() == &target) {
            inputSystem->Apply(std::make_unique<ActivteCommandInput>(target));
            return ClearSelection();
        }
        const IntVector2 from = selected->Parent()->Position();
        const IntVector2 to = target.Parent()->Position();
        if (AreAdjacent(from, to)) return Swap(RelativeDirectionOf(from, to));
    }
    if (IsSwappable(target)) Select(pressed);
}

void BoardPresentationInputController::OnPressed(const CellStackPresenter& pressed) {
    const Ptr<TileStack> selected = Selected();
    if (!selected || pressed.GetCellStack().HasTileStack()) return;
    const IntVector2 from = selected->Parent()->Position();
    const IntVector2 to = pressed.GetCellStack().Position();
    if (AreAdjacent(from, to)) Swap(RelativeDirectionOf(from, to));
}

void BoardPresentationInputController::OnDragged(TileStackPresenter& dragged, const PointerEvent& event) {
    if (!Selected() || selectedTileStackPresenter.Get() != &dragged) return;
    const Direction direction = DragDirectionFor(event);
    if (direction != Direction::None) return Swap(direction);
    const Vector2 way = WayOf(event);
    const auto give = [this](float along) { return along * std::abs(along) / dragThreshold; };  // softly at first
    dragged.Lean(std::abs(way.x) > std::abs(way.y) ? Vector2{give(way.x), 0} : Vector2{0, give(way.y)});
}

Vector2 BoardPresentationInputController::WayOf(const PointerEvent& event) const {
    PointerEvent press = event;
    press.position = event.pressPosition;
    return event.PositionOn(*rootTileStackTransform) - press.PositionOn(*rootTileStackTransform);
}

Direction BoardPresentationInputController::DragDirectionFor(const PointerEvent& event) const {
    const Vector2 way = WayOf(event);
    if (way.x <= -dragThreshold) return Direction::Left;
    if (way.x >= dragThreshold) return Direction::Right;
    if (way.y <= -dragThreshold) return Direction::Down;
    if (way.y >= dragThreshold) return Direction::Up;
    return Direction::None;
}

void BoardPresentationInputController::Select(TileStackPresenter& chosen) {
    selectedTileStackPresenter = chosen;
    selectedDestroyed =
        chosen.GetTileStack().onDestroyed.Connect(*this, &BoardPresentationInputController::ClearSelection);
    const CellStack& square = *chosen.GetTileStack().Parent();
    selectionFrame->SetPosition(square.GetComponent<CellStackPresenter>()->GetNode().Position());
    selectionFrame->SetActive(true);
}

Ptr<TileStack> BoardPresentationInputController::Selected() const {
    return selectedTileStackPresenter ? Ptr<TileStack>(selectedTileStackPresenter->GetTileStack()) : nullptr;
}

void BoardPresentationInputController::ClearSelection() {
    selectedTileStackPresenter = {};
    selectedDestroyed = {};
    selectionFrame->SetActive(false);
}

void BoardPresentationInputController::Swap(Direction direction) {
    inputSystem->Apply(std::make_unique<SwapCommandInput>(Selected(), direction));
    selectedTileStackPresenter->StopLeaning();
    ClearSelection();
}

void BoardPresentationInputController::Describe(Fields& field) {
    Base::Describe(field);
    field("boardPresenter", boardPresenter);
    field("dragThreshold", dragThreshold);
    field("rootTileStackTransform", rootTileStackTransform);
    field("selectionFrame", selectionFrame);
}
