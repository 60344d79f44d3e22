#pragma once

#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/LifeManager.h"
#include "foundation/base/Provided.h"

// What the player owns, as services for the whole run. The configuration and the store are there before.
struct PlayerServices {
    Provided<LifeManager> lifeManager;
    Provided<GameProfiler> profiler{*lifeManager};
    Provided<BoostersManager> boosters;
    Provided<LevelSessionProfiler> levelSession;
};
