/*
 * Saves the game to the cloud without being asked by the player, one request at a time. It does so
 * only in the map and with an account that accepts saves. A call during a running save is
 * remembered in mustSaveAgain, and Send repeats itself when the answer comes.
 */
#include "server/cloud/save/CloudSaveAutomaticSavingService.h"

#include <utility>

#include "foundation/base/DebugPro.h"
#include "map/MapManager.h"

namespace {
struct CloudLogTag : LogTag {};
const Named<CloudLogTag, LogTag> named("Zoror3.CloudSave.CloudLogTag");
}  // namespace

void CloudSaveAutomaticSavingService::Save() {
    if (!cloudSave.IsStatusAcceptableToSave() || !ServiceLocator::Has<MapManager>()) return;
    if (!Maps().IsInMap()) return;
    // On a slow line a save takes longer than the next task.
    if (std::exchange(isSaving, true))
        mustSaveAgain = true;
    else
        Send();
}

void CloudSaveAutomaticSavingService::Send() {
    cloudSave.Save({*this, [this](CloudSaveRequestStatus status) {
                        if (status == CloudSaveRequestStatus::Successful) DebugPro::LogInfo<CloudLogTag>("AUTO SAVED!");
                        // Three calls during one save lead to a single further save, which carries
                        // the latest state. A failed save is not repeated unless another call came
                        // in the meantime.
                        isSaving = std::exchange(mustSaveAgain, false);
                        if (isSaving) Send();
                    }});
}
