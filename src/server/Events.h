#pragma once

#include "foundation/base/EventManager.h"

// Whatever the player gets between these two events comes from a restored game.
struct CloudServiceDataLoadStartedEvent : GameEvent {};
struct CloudServiceDataLoadFinishedEvent : GameEvent {};
