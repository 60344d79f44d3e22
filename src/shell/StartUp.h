#pragma once

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/BasicEventManager.h"
#include "foundation/base/PlayerStatsService.h"
#include "foundation/base/TimeScheduler.h"
#include "shell/MainGameTransitionManager.h"
#include "shell/StandIns.h"
#include "shell/framework/Localization.h"

// The services that the game has before its first scene and keeps for the whole run. The device's own (its store,
// clock, assets) are registered before.
class StartUp {
  public:
    StartUp();

    BasicEventManager events;
    TimeScheduler scheduler;
    ConfigurationManager configurations;
    VornhalConfigurationMaster configurationMaster{"configurations"};
    Localization localization;
    MainGameTransitionManager transitions;
    PlayerStatsService playerStats;
    StandIns standIns;
};
