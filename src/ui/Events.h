#pragma once

#include "foundation/base/EventManager.h"

// The player has come to a map, and its start tasks are done; the main menu opens next. The sender is the map's screen.
struct MapEnteredEvent : GameEvent {
    explicit MapEnteredEvent(bool firstEntering) : FirstEntering(firstEntering) {}

    const bool FirstEntering;  // the first time since the game was started
};
