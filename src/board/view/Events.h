#pragma once

#include "foundation/base/EventManager.h"
#include "runtime/interface/Pointer.h"

class CellStackPresenter;
class TileStackPresenter;

// Touches on the board, sent by the views of its squares and pieces.

struct CellStackPresenterClickedEvent : GameEvent {
    explicit CellStackPresenterClickedEvent(CellStackPresenter& presenter) : cellStackPresenter(presenter) {}

    CellStackPresenter& cellStackPresenter;
};

struct TileStackPresenterEvent : GameEvent {
    explicit TileStackPresenterEvent(TileStackPresenter& presenter) : tileStackPresenter(presenter) {}

    TileStackPresenter& tileStackPresenter;
};
struct TileStackPresenterClickedEvent : TileStackPresenterEvent {
    using TileStackPresenterEvent::TileStackPresenterEvent;
};
// A press with the right mouse button.
struct TileStackPresenterRightClickedEvent : TileStackPresenterEvent {
    using TileStackPresenterEvent::TileStackPresenterEvent;
};
struct TileStackPresenterDraggedEvent : TileStackPresenterEvent {
    TileStackPresenterDraggedEvent(TileStackPresenter& presenter, const PointerEvent& eventData)
        : TileStackPresenterEvent(presenter), eventData(eventData) {}

    const PointerEvent& eventData;
};
// The finger was lifted, however far it had been dragged.
struct TileStackPresenterReleasedEvent : TileStackPresenterEvent {
    using TileStackPresenterEvent::TileStackPresenterEvent;
};
