#pragma once

#include "foundation/base/EventManager.h"
#include "runtime/interface/Pointer.h"

class CellStackPresenter;
class TileStackPresenter;

// Touches on the board, as its views tell them.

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
// With the right button of a mouse.
struct TileStackPresenterRightClickedEvent : TileStackPresenterEvent {
    using TileStackPresenterEvent::TileStackPresenterEvent;
};
struct TileStackPresenterDraggedEvent : TileStackPresenterEvent {
    TileStackPresenterDraggedEvent(TileStackPresenter& presenter, const PointerEvent& eventData)
        : TileStackPresenterEvent(presenter), eventData(eventData) {}

    const PointerEvent& eventData;
};
// The finger left the board again, however far it was dragged.
struct TileStackPresenterReleasedEvent : TileStackPresenterEvent {
    using TileStackPresenterEvent::TileStackPresenterEvent;
};
