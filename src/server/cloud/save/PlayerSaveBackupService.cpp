/*
 * Stores numbered copies of the whole save document in the key-value store. One counter runs over
 * all copies and one over those of the current app version, and an index entry leads from the
 * second number to the first. The controller schedules the copy for this version, which is made
 * once.
 */
#include "server/cloud/save/PlayerSaveBackupService.h"

#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/DeviceService.h"

void PlayerSaveBackupService::StoreNewBackup() {
    const std::string version = ServiceLocator::Find<Device>().Version();
    const PersistentInt lastBackup("PlayerSaveBackupVersion");
    const PersistentInt backupsOfVersion("BackupNumber_" + version);
    const int number = lastBackup.Get() + 1;
    const int numberInVersion = backupsOfVersion.Get() + 1;

    JsonCloudDataStorage document;
    // The document is complete before anything is stored, so a handler that throws leaves both
    // counters as they were.
    for (const auto& handler : handlers) handler->CollectData(document);
    document.SetInt("BackUpVersion", number);
    document.SetInt("BackupNumberForAppVersion", numberInVersion);
    document.SetString("AppVersion", version);
    KeyValues().Together([&] {
        PersistentString(fmt::format("playerSaveBackup_{}", number)).Set(document.SerializeData());
        // If the seventh copy is the second of version 1.4, the entry ending in "1.4_2" holds 7.
        PersistentInt(fmt::format("BackUpVersionForAppVersion_{}_{}", version, numberInVersion)).Set(number);
        lastBackup.Set(number);
        backupsOfVersion.Set(numberInVersion);
    });
}

void PlayerSaveBackupService::StoreBackupOfThisVersion() {
    const PersistentBool isTaken("BackupTookForVersion_" + ServiceLocator::Find<Device>().Version());
    if (isTaken.Get()) return;
    StoreNewBackup();
    // Set last, so a copy that failed is tried again at the next call.
    isTaken.Set(true);
}

PlayerSaveBackupController::PlayerSaveBackupController() {
    PlayerSaveBackupService& backups = ServiceLocator::Find<PlayerSaveBackupService>();
    ServiceLocator::Find<TimeScheduler>().Schedule(0, {backups, &PlayerSaveBackupService::StoreBackupOfThisVersion});
}
