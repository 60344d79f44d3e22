#pragma once

#include "board/model/Direction.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/Events.h"

class InputSystem;

// The direction in which a finger was dragged, or None if it has not gone far enough yet. Diagonals count as sideways.
Direction DirectionOfDrag(Vector2 drag, float threshold);

// Turns touches on the board into moves. The player touches two neighbours one after the other, drags a piece towards
// its neighbour, or touches a selected piece again. Whether a move is possible is up to the rules.
class BoardPresentationInputController : public Base {
  public:
    Direction DragDirectionFor(const PointerEvent& event) const;  // since the finger went down

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void LateUpdate() override;

  private:
    void OnTilePressed(const TileStackPresenterClickedEvent& pressed);
    void OnCellPressed(const CellStackPresenterClickedEvent& pressed);
    void OnDragged(const TileStackPresenterDraggedEvent& dragged);
    void OnReleased(const TileStackPresenterReleasedEvent& released);
    void Select(TileStackPresenter& chosen);
    void ClearSelection();
    void Swap(Direction direction);
    Vector2 DragOf(const PointerEvent& event) const;  // from where the finger went down, in units of the board
    Ptr<TileStack> Selected() const;

    Ref<BoardPresenterNew> boardPresenter;
    float dragThreshold = 0;  // units of the board
    Ref<Node> rootTileStackTransform;
    Ref<Node> selectionFrame;
    Ref<TileStackPresenter> selectedTileStackPresenter;
    Connection selectedDestroyed;
    Ptr<InputSystem> inputSystem;

    // These listen from Start() on.
    std::optional<Hears<TileStackPresenterClickedEvent>> tilePressed;
    std::optional<Hears<CellStackPresenterClickedEvent>> cellPressed;
    std::optional<Hears<TileStackPresenterDraggedEvent>> tileDragged;
    std::optional<Hears<TileStackPresenterReleasedEvent>> tileReleased;
};
