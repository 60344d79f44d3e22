#pragma once

#include "foundation/base/ServiceLocator.h"
#include "server/cloud/save/ICloudDataHandler.h"

// Keeps copies of the player's progress on the device: one for each version of the game, and one before each restore.
// The game itself never reads them. They are there to help a player who has lost something.
class PlayerSaveBackupService : public virtual Service {
  public:
    explicit PlayerSaveBackupService(const CloudDataHandlers& handlers) : handlers(handlers) {}

    void StoreNewBackup();            // throws if the progress cannot be read, and stores nothing then
    void StoreBackupOfThisVersion();  // once

  private:
    const CloudDataHandlers& handlers;
};

// Makes the copy for this version once the game is open.
struct PlayerSaveBackupController {
    PlayerSaveBackupController();
};
