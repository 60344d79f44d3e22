#pragma once

#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/LifeManager.h"
#include "foundation/base/Provided.h"

// The services that keep what the player owns, for the whole run. They need the configuration and the store.
struct PlayerServices {
    Provided<LifeManager> lifeManager;
    Provided<GameProfiler> profiler{*lifeManager};
    Provided<BoostersManager> boosters;
    Provided<LevelSessionProfiler> levelSession;
};
