/*
 * Darkens the board while a power-up is being aimed and turns touches into a chosen square. Setup
 * has to run first, because it stores the board that CellStackAt searches and lays out the dark
 * images. EnablePowerUpSelection then keeps the activator and fades the layer in. Presses and
 * drags are traced to a square and handed to that activator if it accepts the square. Disable lets
 * go of the activator, tells it of the cancellation and fades the layer out.
 */
#include "board/view/hud/PowerUpSelectionInputHandler.h"

#include <cmath>

#include "board/model/GameBoard.h"
#include "board/model/kinds/Grounds.h"
#include "board/view/BoardDimensions.h"
#include "board/view/BoardPresentationInputController.h"
#include "board/view/ViewOf.h"
#include "board/view/hud/Events.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Canvas.h"

const Named<PowerUpSelectionInputHandler, Base> named("Zoror3.Presentation.Gameplay.PowerUpSelectionInputHandler");

namespace {

constexpr float dragThreshold = 24;  // units

// The top piece decides. Such squares get a dark cover in Setup, and a press on one ends the
// selection.
bool IsEmpty(const CellStack& cellStack) { return bool(As<EmptyCell>(cellStack.Top())); }

}  // namespace

void PowerUpSelectionInputHandler::Setup(GameplayController& gameplayController) {
    gameBoard = gameplayController.GetGameBoard();
    Node& inside = *insideImageContainer;
    for (const CellStack& cellStack : gameBoard->leftToRightTopDownCellStackArray) {
        if (!IsEmpty(cellStack)) continue;
        Node& cover = deactiveTileImageMolde->Copy(inside);
        cover.SetActive(true);
        cover.SetWorldPosition(ViewOf(cellStack).WorldPosition());
    }
    const CellStackBoard& squares = gameBoard->GetCellStackBoard();
    const Vector2 size = Vector2(float(squares.Width()), float(squares.Height())) * BoardDimensions::CellSize;
    const Node& first = ViewOf(*squares(0, 0));
    const Node& last = ViewOf(*squares(squares.Width() - 1, squares.Height() - 1));
    // Halfway between the centres of two opposite corner squares lies the centre of the board,
    // whichever corner the numbering starts from.
    const Vector2 middle = ((first.WorldPosition() + last.WorldPosition()) * 0.5f).Flat();
    CoverAround(Rect::Around(middle, size * first.WorldScale().x));  // a wide board is scaled down
    for (const Ref<Node>& image : {topOutsideImage, bottomOutsideImage}) image->SetWidth(size.x);
    SetVisible(false);
}

// Four dark images reach from the edges of the board to those of the screen. The upper and the lower one are as wide as
// the board, the other two are higher than the screen.
void PowerUpSelectionInputHandler::CoverAround(Rect board) {
    // World y grows upwards here, so board.y is the lower edge and Top() the upper one.
    leftOutsideImage->SetWorldPosition({board.x, board.Center().y, 0});
    rightOutsideImage->SetWorldPosition({board.Right(), board.Center().y, 0});
    topOutsideImage->SetWorldPosition({board.Center().x, board.Top(), 0});
    bottomOutsideImage->SetWorldPosition({board.Center().x, board.y, 0});
}

void PowerUpSelectionInputHandler::EnablePowerUpSelection(PowerUpActivator& powerUpActivator) {
    selectionFrame->SetActive(false);
    SetVisible(true);
    currentPowerUpActivator = powerUpActivator;
    Fade(1);
    Events().Propagate(PowerUpSelectedEvent(), this);
}

void PowerUpSelectionInputHandler::Disable() {
    // The field is emptied before the callback, so a call of Disable from inside
    // OnSelectionCanceled finds no activator and does not cancel twice. With no selection open,
    // the layer just fades.
    if (const Ref<PowerUpActivator> activator = std::exchange(currentPowerUpActivator, {}))
        activator->OnSelectionCanceled();
    selectionFrame->SetActive(false);
    // The layer is hidden when the fade has ended, since hiding it at once would cut the fade off.
    Fade(0).OnComplete({*this, [this] { SetVisible(false); }});
}

// Fades like the darkness behind popups. The board can be touched as soon as it starts to fade out.
Tween PowerUpSelectionInputHandler::Fade(float alpha) {
    CanvasGroup& group = *GetNode().Get<CanvasGroup>();
    group.SetTouchable(alpha > 0);
    // An older fade would otherwise go on changing the same alpha against the new one.
    StopMotion(group);
    return FadeTo(group, alpha, 0.15f);
}

void PowerUpSelectionInputHandler::OnPress(const PointerEvent& event) {
    const Ptr<CellStack> cellStack = CellStackAt(event.WorldPosition());
    // A press beside the squares or on an empty one cancels. A square that the activator refuses
    // is merely ignored below, and the selection stays open.
    if (!cellStack || IsEmpty(*cellStack)) return Disable();
    if (!currentPowerUpActivator->AcceptsSelection(*cellStack)) return;
    selectionFrame->SetActive(true);
    selectionFrame->SetWorldPosition(ViewOf(*cellStack).WorldPosition());
    currentPowerUpActivator->OnCellStackSelected(*cellStack);
}

void PowerUpSelectionInputHandler::OnDrag(const PointerEvent& event) {
    // The press that began this drag may already have ended the selection and cleared the
    // activator.
    if (!currentPowerUpActivator) return;
    // A copy of the event, moved back to where the finger went down. The drag is measured from
    // there, and the square is looked up there too, not under the finger's present place.
    PointerEvent press = event;
    press.position = event.pressPosition;
    const Direction direction = DirectionOfDrag((event.WorldPosition() - press.WorldPosition()).Flat(), dragThreshold);
    const Ptr<CellStack> cellStack = CellStackAt(press.WorldPosition());
    if (direction != Direction::None && cellStack && currentPowerUpActivator->AcceptsSelection(*cellStack))
        currentPowerUpActivator->OnCellStackSelectedByDrag(*cellStack, direction);
}

// Returns the first square whose area holds the point, or null between and beside the squares. The
// borders count as inside, so a point on a shared edge goes to the square that comes earlier in
// the list.
Ptr<CellStack> PowerUpSelectionInputHandler::CellStackAt(Vector3 worldPosition) const {
    for (CellStack& cellStack : gameBoard->leftToRightTopDownCellStackArray) {
        const Node& view = ViewOf(cellStack);
        const Vector3 offset = worldPosition - view.WorldPosition();
        // Half a side, as drawn: with a cell size of 100 and a scale of 0.8 it would be 40.
        const float reach = BoardDimensions::CellSize / 2 * view.WorldScale().x;
        if (std::abs(offset.x) <= reach && std::abs(offset.y) <= reach) return cellStack;
    }
    return nullptr;
}

void PowerUpSelectionInputHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("deactiveTileImageMolde", deactiveTileImageMolde);
    field("selectionFrame", selectionFrame);
    field("insideImageContainer", insideImageContainer);
    field("leftOutsideImage", leftOutsideImage);
    field("rightOutsideImage", rightOutsideImage);
    field("topOutsideImage", topOutsideImage);
    field("bottomOutsideImage", bottomOutsideImage);
}
