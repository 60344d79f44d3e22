#pragma once

#include <optional>

#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "server/cloud/save/ICloudDataHandler.h"
#include "server/cloud/save/ICloudSaveImplementationController.h"

// Who saved last, beside the progress.
struct CloudSaveAuthData {
    std::string playerAuthId;  // the account; empty when nothing was ever saved there
    std::string deviceId;
    int saveIteration = -1;
    std::string gameVersion;

    bool IsOfANewerGame() const;
};

// Makes a save of the game's state and sends it, and makes a save the game's state.
class GameCloudSaveManager : public virtual Living {
  public:
    GameCloudSaveManager(ICloudSaveImplementationController& backEnd, const CloudDataHandlers& handlers);

    // None when the sign-in failed or nobody knows who saved last.
    void Authenticate(Delegate<const std::optional<CloudSaveAuthData>&> onDone);
    void Save(Delegate<CloudSaveRequestStatus> onDone);
    void SaveAuthenticationData(Delegate<CloudSaveRequestStatus> onDone);  // from now on this device saved last

    // What the player pays for while he waits for a load, from his wish on, is his in both games.
    void WaitForLoad(bool isWaiting);
    // All of a save becomes the game's state, or nothing.
    void Load(const std::string& authorizationKey, Delegate<CloudSaveRequestStatus> onDone);
    // As if it had never been, the account included. False when something was paid for since: that would be lost.
    bool TakeBackLoad();
    void Spread(std::string_view document);
    // Services may know what is no longer so: the game has to be started anew.
    bool HasChangedState() const { return hasChangedState; }

    std::string GetLocalSavedPlayerId() const { return localPlayerId.Get(); }
    bool IsEverDataSentToServer() const { return isDataSent.Get(); }
    bool HasEverSaved() const { return saveIteration.Get() > 0; }  // what was sent may not have arrived

  private:
    void ConvertFormerData();
    void Take(const std::string& document, const Delegate<>& takeBackAccount,
              const Delegate<CloudSaveRequestStatus>& onDone);
    void RememberSending();
    void KeepLoad() { takeBack = {}; }

    ICloudSaveImplementationController& backEnd;
    const CloudDataHandlers& handlers;
    bool isAuthenticated = false;
    bool hasChangedState = false;
    std::string loadedFrom;  // the account's own word on its last save
    Delegate<> takeBack;

    const PersistentInt saveIteration{"_SaveIteration#"};
    const PersistentString localPlayerId{"playerAuthId"};
    const PersistentString unconfirmedLoad{"CloudSaveUnconfirmedLoad"};  // the same, until it knows of this device
    const PersistentBool isDataSent;
    Hears<PurchaseSuccessEvent> paid{*this, &GameCloudSaveManager::KeepLoad};
};
