#pragma once

#include "foundation/base/EventManager.h"

// The game scene exists with all its services. The map opens next.
struct GameOpenEvent : GameEvent {};

// The player leaves the game, and may come back to it as it is.
struct GameLeftEvent : GameEvent {};
struct GameResumedEvent : GameEvent {};

// The map can be seen again.
struct OnMainMenuTransitionEffectCompletedEvent : GameEvent {};
