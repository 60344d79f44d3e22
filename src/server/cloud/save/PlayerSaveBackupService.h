#pragma once

#include "foundation/base/ServiceLocator.h"
#include "server/cloud/save/ICloudDataHandler.h"

// Keeps copies of the player's progress on the device: one for each version of the game, and one before each restore.
// The game itself never reads them; they are for who helps a player that has lost something.
class PlayerSaveBackupService : public virtual Service {
  public:
    explicit PlayerSaveBackupService(const CloudDataHandlers& handlers) : handlers(handlers) {}

    void StoreNewBackup();            // throws when the progress cannot be read; then nothing is stored
    void StoreBackupOfThisVersion();  // once

  private:
    const CloudDataHandlers& handlers;
};

// Has the copy for this version made once the game is open.
struct PlayerSaveBackupController {
    PlayerSaveBackupController();
};
