#pragma once

#include <optional>

#include "economy/shop/PurchaseEvents.h"
#include "foundation/base/Hears.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/base/Provided.h"
#include "kit/Question.h"
#include "server/cloud/save/ICloudDataHandler.h"
#include "server/cloud/save/ICloudSaveImplementationController.h"
#include "server/cloud/save/PaidGoods.h"

// Who saved last. This is stored next to the progress.
struct CloudSaveAuthData {
    std::string playerAuthId;  // the account; empty if nothing was ever saved there
    std::string deviceId;
    int saveIteration = -1;
    std::string gameVersion;

    bool IsOfANewerGame() const;
};

// Whether a save may replace the game's state. If it is empty, every save may.
using IsSaveWanted = Question<bool, const JsonCloudDataStorage&>;

// Sends the game's state as a save, and replaces the game's state by a save.
class GameCloudSaveManager : public virtual Living {
  public:
    GameCloudSaveManager(ICloudSaveImplementationController& backEnd, const CloudDataHandlers& handlers);

    // `onDone` gets no value if the sign-in failed or it is unknown who saved last.
    void Authenticate(Delegate<const std::optional<CloudSaveAuthData>&> onDone);
    void Save(Delegate<CloudSaveRequestStatus> onDone);
    // Registers this device as the one that saved last.
    void SaveAuthenticationData(Delegate<CloudSaveRequestStatus> onDone);

    // Replaces the game's state by the save, completely or not at all. What the player has paid for here stays his.
    void Load(const std::string& authorizationKey, IsSaveWanted isWanted, Delegate<CloudSaveRequestStatus> onDone);
    // Undoes the load, including the change of account. Returns false if the player has paid for something since, as
    // that would be lost, or if the account may know about this device.
    bool UndoLoad();
    void Spread(std::string_view document);
    // Whether the game has to be restarted, as services may still have old values.
    bool HasChangedState() const { return hasChangedState; }

    std::string GetLocalSavedPlayerId() const { return localPlayerId.Get(); }
    bool IsEverDataSentToServer() const { return isDataSent.Get(); }
    // Whether a save has arrived; one that was only sent may be lost.
    bool HasEverSaved() const { return saveIteration.Get() > 0; }

  private:
    void ConvertFormerData();
    void Take(const std::string& document, const Delegate<>& undoAccountChange,
              const Delegate<CloudSaveRequestStatus>& onDone);
    void RememberSending();
    void KeepLoad() { undoLoad = {}; }  // from now on it cannot be undone

    ICloudSaveImplementationController& backEnd;
    const CloudDataHandlers& handlers;
    Provided<PaidGoods> paidGoods{handlers};
    bool isAuthenticated = false;
    bool hasChangedState = false;
    std::string loadedFrom;  // what the account said about its last save
    Delegate<> undoLoad;     // empty if there is no load that can be undone

    const PersistentInt saveIteration{"_SaveIteration#"};
    const PersistentString localPlayerId{"playerAuthId"};
    // Keeps `loadedFrom` after a restore, until the account knows about this device.
    const PersistentString unconfirmedLoad{"CloudSaveUnconfirmedLoad"};
    const PersistentBool isDataSent;
    Hears<PurchaseSuccessEvent> paid{*this, &GameCloudSaveManager::KeepLoad};
};
