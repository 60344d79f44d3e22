#pragma once

#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/BasicEventManager.h"
#include "foundation/base/PlayerStatsService.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/DeviceService.h"
#include "runtime/network/Web.h"
#include "shell/MainGameTransitionManager.h"
#include "shell/StandIns.h"
#include "shell/framework/Localization.h"

class Runtime;

// The services that the game has before its first scene and keeps for the whole run. The device's own (its store,
// clock, assets) are registered before.
class StartUp {
  public:
    StartUp();
    // From now on scheduled calls, answers from the network and downloads come in each of its frames, whatever the
    // scene.
    void Drive(Runtime& runtime);

    BasicEventManager events;
    TimeScheduler scheduler;
    ConfigurationManager configurations;
    VornhalConfigurationMaster configurationMaster{"configurations"};
    Localization localization;
    MainGameTransitionManager transitions;
    PlayerStatsService playerStats;
    StandIns standIns;
    DeviceService<Web> web;

  private:
    Connection polling;
    Connection advancing;
};
