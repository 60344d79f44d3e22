#pragma once

#include "foundation/base/EventManager.h"

// The game scene is there, with all its services; the map comes next.
struct GameOpenEvent : GameEvent {};

// The player puts the game away, perhaps to come back to it as it is.
struct GameLeftEvent : GameEvent {};
struct GameResumedEvent : GameEvent {};

// The map can be seen again.
struct OnMainMenuTransitionEffectCompletedEvent : GameEvent {};
