/*
 * Turns presses and drags on the board into commands for the InputSystem. A first press selects a
 * piece; a press on a neighbouring square or a drag of the selected piece then leads to Swap,
 * while a second press on the same piece sends an activation. The handlers share the selection,
 * which ClearSelection resets as a whole: presenter, connection and frame. Start has to run first,
 * because it hooks up the handlers and fetches the InputSystem that they use.
 */
#include "board/view/BoardPresentationInputController.h"

#include <cmath>

#include "board/engine/HintingSystem.h"
#include "board/engine/InputSystem.h"
#include "board/model/Tile.h"
#include "board/model/components/UserInteractionProperties.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BoardPresentationInputController, Base> named(
    "Zoror3.Presentation.Gameplay.BoardPresentationInputController");

namespace {

// The depletion test comes first, so that Top is not asked of a depleted stack.
bool IsSwappable(const TileStack& tileStack) {
    return !tileStack.IsDepleted() && tileStack.Top().GetComponent<TileUserInteractionProperties>()->isSwappable;
}

}  // namespace

// A quick finger sends few events, so an upward drag may have passed the threshold to the side, too, by the first one.
// That is why a steep drag counts as up or down.
Direction DirectionOfDrag(Vector2 drag, float threshold) {
    // With a threshold of 20, a drag of (25, 60) is steep, since 60 > 50, and gives Up. A drag of
    // (25, 40) is not steep and gives Right, although it is taller than wide.
    const bool isSteep = std::abs(drag.y) > 2 * std::abs(drag.x);
    if (!isSteep && std::abs(drag.x) >= threshold) return drag.x < 0 ? Direction::Left : Direction::Right;
    // Drags that are not steep can get here, too: at a threshold of 20, (15, 25) is too short to
    // the side and gives Up.
    if (std::abs(drag.y) >= threshold) return drag.y < 0 ? Direction::Down : Direction::Up;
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
    // Reached without a selection or when the pressed piece is not next to the selected one. A
    // swappable piece then takes over the selection; any other leaves it as it was.
    if (IsSwappable(target)) Select(pressed.tileStackPresenter);
}

void BoardPresentationInputController::OnCellPressed(const CellStackPresenterClickedEvent& pressed) {
    const Ptr<TileStack> selected = Selected();
    const CellStack& target = pressed.cellStackPresenter.GetCellStack();
    // Squares that hold a tile stack are left to OnTilePressed, so this handler only moves a piece
    // into a square without one.
    if (!selected || target.HasTileStack()) return;
    const IntVector2 from = selected->Parent()->Position();
    const IntVector2 to = target.Position();
    if (AreAdjacent(from, to)) Swap(RelativeDirectionOf(from, to));
}

void BoardPresentationInputController::OnDragged(const TileStackPresenterDraggedEvent& dragged) {
    // Swap clears the selection, so the remaining events of the same drag end here and do not
    // cause a second swap.
    if (!Selected() || selectedTileStackPresenter.Get() != &dragged.tileStackPresenter) return;
    const Direction direction = DragDirectionFor(dragged.eventData);
    if (direction != Direction::None) return Swap(direction);
    const Vector2 drag = DragOf(dragged.eventData);
    // A short pull moves the piece only a little. At the threshold it has moved as far as the finger.
    const auto leanFor = [this](float distance) { return distance * std::abs(distance) / dragThreshold; };
    // With a threshold of 20, a pull of 10 leans the piece by 10 * 10 / 20 = 5, and a pull of -10
    // by -5. Only the longer axis counts, so the piece does not lean diagonally.
    dragged.tileStackPresenter.Lean(std::abs(drag.x) > std::abs(drag.y) ? Vector2{leanFor(drag.x), 0}
                                                                        : Vector2{0, leanFor(drag.y)});
}

void BoardPresentationInputController::OnReleased(const TileStackPresenterReleasedEvent& released) {
    released.tileStackPresenter.StopLeaning();
}

Vector2 BoardPresentationInputController::DragOf(const PointerEvent& event) const {
    // The copy differs from the event only in its position, so both ends of the drag are converted
    // in the same way before they are subtracted.
    PointerEvent press = event;
    press.position = event.pressPosition;
    return event.PositionOn(*rootTileStackTransform) - press.PositionOn(*rootTileStackTransform);
}

Direction BoardPresentationInputController::DragDirectionFor(const PointerEvent& event) const {
    return DirectionOfDrag(DragOf(event), dragThreshold);
}

void BoardPresentationInputController::Select(TileStackPresenter& chosen) {
    selectedTileStackPresenter = chosen;
    // Takes the place of the connection to an earlier selection. If the chosen piece is destroyed,
    // the selection ends with it, and LateUpdate stops following it.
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

// Needs a selection, which the callers check beforehand. A move that the HintingSystem does not
// allow sends no command, but it ends the selection all the same.
void BoardPresentationInputController::Swap(Direction direction) {
    if (boardPresenter->GetGameplaySystem<HintingSystem>()->MayMove(Selected()->Parent()->Position(), direction))
        inputSystem->Apply(std::make_unique<SwapCommandInput>(Selected(), direction));
    // Has to come before ClearSelection, which drops the presenter.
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
