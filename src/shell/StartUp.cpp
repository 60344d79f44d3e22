#include "shell/StartUp.h"

#include "foundation/base/AssetReader.h"
#include "foundation/base/BrisquelLogsActivenessConfig.h"
#include "foundation/base/DebugPro.h"

StartUp::StartUp() {
    // Tags that the file does not name write everything.
    auto logs = Load<BrisquelLogsActivenessConfig>("logs");
    if (!logs) logs = std::make_unique<BrisquelLogsActivenessConfig>();
    DebugPro::Setup(*logs);

    for (Service* service : std::initializer_list<Service*>{&events, &scheduler, &configurations, &localization,
                                                            &transitions, &playerStats})
        ServiceLocator::Register(*service);
    configurationMaster.RegisterSelf(configurations);
    playerStats.OpenNewSession();
}
