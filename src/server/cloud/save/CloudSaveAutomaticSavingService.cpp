#include "server/cloud/save/CloudSaveAutomaticSavingService.h"

#include "foundation/base/DebugPro.h"
#include "map/MapManager.h"

namespace {
struct CloudLogTag : LogTag {};
const Named<CloudLogTag, LogTag> named("Zoror3.CloudSave.CloudLogTag");
}  // namespace

void CloudSaveAutomaticSavingService::Save() {
    if (!cloudSave.IsStatusAcceptableToSave() || !ServiceLocator::Has<MapManager>()) return;
    if (!Maps().IsInMap()) return;
    cloudSave.Save({*this, [](CloudSaveRequestStatus status) {
                        if (status == CloudSaveRequestStatus::Successful) DebugPro::LogInfo<CloudLogTag>("AUTO SAVED!");
                    }});
}
