#include "shell/StartUp.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/BrisquelLogsActivenessConfig.h"
#include "foundation/base/DebugPro.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"

StartUp::StartUp() {
    // Tags that the file does not name write everything.
    auto logs = Load<BrisquelLogsActivenessConfig>("logs");
    if (!logs) logs = std::make_unique<BrisquelLogsActivenessConfig>();
    DebugPro::Setup(*logs);

    for (Service* service : std::initializer_list<Service*>{&events, &scheduler, &configurations, &localization,
                                                            &transitions, &playerStats, &web})
        ServiceLocator::Register(*service);
    configurationMaster.RegisterSelf(configurations);
    playerStats.OpenNewSession();
}

void StartUp::Drive(Runtime& runtime) {
    polling = runtime.DeviceStep.Connect(web, &Web::Poll);
    advancing = runtime.DeviceStep.Connect(scheduler, [this] { scheduler.AdvanceTime(Time::Delta()); });
}
