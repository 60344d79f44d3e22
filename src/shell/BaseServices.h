#pragma once

#include "analytics/providers/AppCenterInitializer.h"
#include "foundation/base/AuthoredConfiguration.h"
#include "foundation/base/BasicEventManager.h"
#include "foundation/base/PlayerStatsService.h"
#include "foundation/base/Provided.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/DeviceLinkOpener.h"
#include "foundation/platform/DeviceService.h"
#include "foundation/platform/FetchableAssets.h"
#include "runtime/network/Web.h"
#include "shell/framework/Localization.h"
#include "ui/PresentationElementActivation.h"

// What every feature may count on: events, time, configuration, words, the network, downloads.
struct BaseServices {
    BaseServices();

    // Which tags write into the log.
    struct Logs {
        Logs();
    };
    // The designers' values, which most of the following services need.
    struct Configurations {
        Configurations();
        Provided<ConfigurationManager> manager;
        VornhalConfigurationMaster master{"configurations"};
    };
    // The store that this game was installed from.
    struct AppStore {
        AppStore();
        DeviceLinkOpener links;
        Provided<StoreFunctionalityManager> manager;
    };

    Logs logs;
    Provided<BasicEventManager> events;
    Provided<TimeScheduler> scheduler;
    Configurations configurations;
    Provided<Localization> localization;
    Provided<DeviceService<Web>> web;
    Provided<MainMenuTaskChainService> mainMenuTasks;
    std::unique_ptr<FetchableAssets> assets;  // for assets that did not come with the game
    Provided<BrisquelFetchableService> fetchableAssets;
    AppStore appStore;
    Provided<PresentationElementActivationStateCenter> presentationElements;
    Provided<PlayerStatsService> playerStats;
    AppCenterInitializer crashReports;
};
