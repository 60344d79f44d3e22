#pragma once

#include "economy/BoostersManager.h"
#include "economy/GameProfiler.h"
#include "economy/LevelSessionProfiler.h"
#include "economy/LifeManager.h"

// What the player owns, as services for the whole run. The configuration and the store are there before.
class PlayerServices {
  public:
    PlayerServices();

    LifeManager lifeManager;
    GameProfiler profiler{lifeManager};
    BoostersManager boosters;
    LevelSessionProfiler levelSession;
};
