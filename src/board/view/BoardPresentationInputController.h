#pragma once

#include "board/model/Direction.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/Events.h"

class InputSystem;

// Where a finger that has gone this way leads; None while that is not far enough. A diagonal leads sideways.
Direction DirectionOfDrag(Vector2 way, float threshold);

// Turns touches on the board into moves: two neighbours are touched one after the other, a piece is dragged towards its
// neighbour, or one that is chosen is touched again. Whether a move is possible is up to the rules.
class BoardPresentationInputController : public Base {
  public:
    // Where a finger has gone since it went down; None while that is not far enough.
    Direction DragDirectionFor(const PointerEvent& event) const;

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
    Vector2 WayOf(const PointerEvent& event) const;
    Ptr<TileStack> Selected() const;

    Ref<BoardPresenterNew> boardPresenter;
    float dragThreshold = 0;  // units of the board
    Ref<Node> rootTileStackTransform;
    Ref<Node> selectionFrame;
    Ref<TileStackPresenter> selectedTileStackPresenter;
    Connection selectedDestroyed;
    Ptr<InputSystem> inputSystem;

    // From the start on.
    std::optional<Hears<TileStackPresenterClickedEvent>> tilePressed;
    std::optional<Hears<CellStackPresenterClickedEvent>> cellPressed;
    std::optional<Hears<TileStackPresenterDraggedEvent>> tileDragged;
    std::optional<Hears<TileStackPresenterReleasedEvent>> tileReleased;
};
