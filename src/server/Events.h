#pragma once

#include "foundation/base/EventManager.h"

// What the player gets between a start and its end comes from a stored game.
struct CloudServiceDataLoadStartedEvent : GameEvent {};
struct CloudServiceDataLoadFinishedEvent : GameEvent {};
