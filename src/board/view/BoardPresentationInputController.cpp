#include "board/view/BoardPresentationInputController.h"

#include <cmath>

#include "board/engine/InputSystem.h"
#include "board/model/Tile.h"
#include "board/model/components/UserInteractionProperties.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BoardPresentationInputController, Base> named(
    "Zoror3.Presentation.Gameplay.BoardPresentationInputController");

namespace {

bool IsSwappable(const TileStack& tileStack) {
    return !tileStack.IsDepleted() && tileStack.Top().GetComponent<TileUserInteractionProperties>()->isSwappable;
}

}  // namespace

// A quick finger sends few events. By the first one, a finger that moves up may have gone far enough to the side, too.
// So a steep way counts as up or down.
Direction DirectionOfDrag(Vector2 way, float threshold) {
    const bool isSteep = std::abs(way.y) > 2 * std::abs(way.x);
    if (!isSteep && std::abs(way.x) >= threshold) return way.x < 0 ? Direction::Left : Direction::Right;
    if (std::abs(way.y) >= threshold) return way.y < 0 ? Direction::Down : Direction::Up;
    return Direction::None;
}

void BoardPresentationInputController::Start() {
    tilePressed.emplace(*this, &BoardPresentationInputController::OnTilePressed);
    cellPressed.emplace(*this, &BoardPresentationInputController::OnCellPressed);
    tileDragged.emplace(*this, &BoardPresentationInputController::OnDragged);
    tileReleased.emplace(*this, &BoardPresentationInputController::OnReleased);
    selectionFrame->SetActive(false);
    inputSystem = boardPresenter->GetGameplaySystem<InputSystem>();
}

void BoardPresentationInputController::OnTilePressed(const TileStackPresenterClickedEvent& pressed) {
    TileStack& target = pressed.tileStackPresenter.GetTileStack();
    if (const Ptr<TileStack> selected = Selected()) {
        if (selected.Get() == &target) {
            inputSystem->Apply(std::make_unique<ActivteCommandInput>(target));
            return ClearSelection();
        }
        const IntVector2 from = selected->Parent()->Position();
        const IntVector2 to = target.Parent()->Position();
        if (AreAdjacent(from, to)) return Swap(RelativeDirectionOf(from, to));
    }
    if (IsSwappable(target)) Select(pressed.tileStackPresenter);
}

void BoardPresentationInputController::OnCellPressed(const CellStackPresenterClickedEvent& pressed) {
    const Ptr<TileStack> selected = Selected();
    const CellStack& target = pressed.cellStackPresenter.GetCellStack();
    if (!selected || target.HasTileStack()) return;
    const IntVector2 from = selected->Parent()->Position();
    const IntVector2 to = target.Position();
    if (AreAdjacent(from, to)) Swap(RelativeDirectionOf(from, to));
}

void BoardPresentationInputController::OnDragged(const TileStackPresenterDraggedEvent& dragged) {
    if (!Selected() || selectedTileStackPresenter.Get() != &dragged.tileStackPresenter) return;
    const Direction direction = DragDirectionFor(dragged.eventData);
    if (direction != Direction::None) return Swap(direction);
    const Vector2 way = WayOf(dragged.eventData);
    const auto give = [this](float along) { return along * std::abs(along) / dragThreshold; };  // slowly at first
    dragged.tileStackPresenter.Lean(std::abs(way.x) > std::abs(way.y) ? Vector2{give(way.x), 0}
                                                                      : Vector2{0, give(way.y)});
}

void BoardPresentationInputController::OnReleased(const TileStackPresenterReleasedEvent& released) {
    released.tileStackPresenter.StopLeaning();
}

Vector2 BoardPresentationInputController::WayOf(const PointerEvent& event) const {
    PointerEvent press = event;
    press.position = event.pressPosition;
    return event.PositionOn(*rootTileStackTransform) - press.PositionOn(*rootTileStackTransform);
}

Direction BoardPresentationInputController::DragDirectionFor(const PointerEvent& event) const {
    return DirectionOfDrag(WayOf(event), dragThreshold);
}

void BoardPresentationInputController::Select(TileStackPresenter& chosen) {
    selectedTileStackPresenter = chosen;
    selectedDestroyed =
        chosen.GetTileStack().onDestroyed.Connect(*this, &BoardPresentationInputController::ClearSelection);
    selectionFrame->SetActive(true);
}

// The selected piece may still be falling, so the frame follows it. The selection ends with the level.
void BoardPresentationInputController::LateUpdate() {
    if (!Selected()) return;
    if (boardPresenter->GameplayController().IsDeactive<InputSystem>()) return ClearSelection();
    selectionFrame->SetPosition(selectedTileStackPresenter->GetNode().Position());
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
