/*
 * Stores the game at the back end as two documents: the main save, filled and read by the
 * handlers, and a small one that names the account's player, device and game version. Save sends
 * the main one first and the small one last; Load reads them in the opposite order, so the version
 * is checked before the game is fetched. Authenticate has to succeed before either. A restore is
 * written to the device before the account knows of it, which is why unconfirmedLoad remembers it
 * across runs and undoLoad can take it back.
 */
#include "server/cloud/save/GameCloudSaveManager.h"

#include <fmt/format.h>

#include "foundation/base/KeyValueStore.h"
#include "foundation/base/UndoableStore.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Log.h"
#include "kit/Numbers.h"
#include "kit/Text.h"

namespace {

constexpr int CloudDataVersion = 1;

const Device& ThisDevice() { return ServiceLocator::Find<Device>(); }

// Missing fields read as this device and this version, so an account without them counts neither
// as another device's nor as a newer game's.
CloudSaveAuthData ReadAuthData(const std::string& text) {
    JsonCloudDataStorage document;
    document.DeserializeData(text);
    return {document.GetString("playerAuthId", ""), document.GetString("deviceId", ThisDevice().Id()),
            document.GetInt("_SaveIteration#", -1), document.GetString("gameVersion", ThisDevice().Version())};
}

// 2.10 is newer than 2.5. A text that is not a version is never older.
bool IsOlder(const std::string& version, const std::string& other) {
    const std::vector<std::string> parts = Split(version, "."), otherParts = Split(other, ".");
    // Missing parts count as 0: 2.5 equals 2.5.0 and is older than 2.5.1. Equal versions are not
    // older.
    for (std::size_t i = 0; i < std::max(parts.size(), otherParts.size()); ++i) {
        const auto part = i < parts.size() ? ToNumber<int>(parts[i]) : 0;
        const auto otherPart = i < otherParts.size() ? ToNumber<int>(otherParts[i]) : 0;
        if (!part || !otherPart) return false;
        if (*part != *otherPart) return *part < *otherPart;
    }
    return false;
}

}  // namespace

bool CloudSaveAuthData::IsOfANewerGame() const { return IsOlder(ThisDevice().Version(), gameVersion); }

// Each back end has a flag of its own, such as CloudSaveDataSent_ZelvaneCloudSave, so data sent to
// one does not count for another.
GameCloudSaveManager::GameCloudSaveManager(ICloudSaveImplementationController& backEnd,
                                           const CloudDataHandlers& handlers)
    : backEnd(backEnd),
      handlers(handlers),
      isDataSent(fmt::format("CloudSaveDataSent_{}", backEnd.GetImplementationName())) {
    ConvertFormerData();
}

// Earlier versions had only the phone's back end, and an account meant that something had been saved there.
void GameCloudSaveManager::ConvertFormerData() {
    const PersistentBool isConverted("CloudSaveBackwardDataConvert_1");
    if (isConverted.Get()) return;
    KeyValues().Together([&] {
        if (backEnd.GetImplementationName() != "GoogleSavedGame")
            localPlayerId.Set("");
        else if (!localPlayerId.Get().empty())
            isDataSent.Set(true);
        isConverted.Set(true);
    });
}

void GameCloudSaveManager::Authenticate(Delegate<const std::optional<CloudSaveAuthData>&> onDone) {
    const auto read = [this, onDone](CloudSaveRequestStatus status, const std::string& text) {
        // This is true only if the account's document was read, not merely if the back end
        // accepted the login.
        isAuthenticated = status == CloudSaveRequestStatus::Successful;
        if (!isAuthenticated) return onDone(std::nullopt);
        // unconfirmedLoad is empty when nothing is pending, so without the first check an empty
        // account would pass for an unconfirmed restore.
        if (text.empty() || text != unconfirmedLoad.Get()) return onDone(ReadAuthData(text));
        // The game ended before the account was told about a restore, and nobody has saved there since. So it is told
        // now.
        const auto goOn = [this, text, onDone](CloudSaveRequestStatus confirmation) {
            // On success, SaveAuthenticationData has cleared unconfirmedLoad, so the second
            // Authenticate reads the new document and does not come here again. On a failure, the
            // old document is reported.
            confirmation == CloudSaveRequestStatus::Successful ? Authenticate(onDone) : onDone(ReadAuthData(text));
        };
        SaveAuthenticationData({*this, goOn});
    };
    backEnd.ReturnToAccountOf(localPlayerId.Get());
    backEnd.Authenticate({*this, [this, read, onDone](bool isSignedIn) {
                              if (!isSignedIn) return onDone(std::nullopt);
                              backEnd.LoadWithSavedAuthorizationKey(AUTHENTICATION_SAVE_FILE_NAME, {*this, read});
                          }});
}

void GameCloudSaveManager::Save(Delegate<CloudSaveRequestStatus> onDone) {
    if (!isAuthenticated) return onDone(CloudSaveRequestStatus::AuthenticationError);
    JsonCloudDataStorage document;
    // All handlers have to succeed before anything is sent, so a failure leaves the save at the
    // back end as it was.
    try {
        for (const auto& handler : handlers) handler->CollectData(document);
    } catch (const std::exception& reason) {
        LogError(fmt::format("Cloud Save | The game cannot be saved: {}", reason.what()));
        return onDone(CloudSaveRequestStatus::OperationFailedError);
    }
    // ForgetOnceSaved is called now, but the function it returns runs only after both documents
    // have been stored.
    const auto finish = [forgetPurchases = paidGoods->ForgetOnceSaved(), onDone](CloudSaveRequestStatus status) {
        if (status == CloudSaveRequestStatus::Successful) forgetPurchases();
        onDone(status);
    };
    // If the main save fails, the account is not told about this device.
    const auto goOn = [this, finish, onDone](CloudSaveRequestStatus status) {
        status == CloudSaveRequestStatus::Successful ? SaveAuthenticationData({*this, finish}) : onDone(status);
    };
    backEnd.Save(MAIN_SAVE_FILE_NAME, document.SerializeData(), {*this, goOn});
}

void GameCloudSaveManager::SaveAuthenticationData(Delegate<CloudSaveRequestStatus> onDone) {
    JsonCloudDataStorage document;
    // The number is kept only on success. From a stored 4, 5 is sent; after a failure, the next
    // attempt sends 5 again.
    const int iteration = saveIteration.Get() + 1;
    document.SetString("playerAuthId", backEnd.GetPlayerId());
    document.SetString("deviceId", ThisDevice().Id());
    document.SetInt("_SaveIteration#", iteration);
    document.SetInt("_DataSentToCloud#", CloudDataVersion);
    document.SetString("gameVersion", ThisDevice().Version());
    const auto count = [this, iteration, onDone](CloudSaveRequestStatus status) {
        if (status == CloudSaveRequestStatus::Successful)
            KeyValues().Together([&] {
                saveIteration.Set(iteration);
                unconfirmedLoad.Set("");
            });
        onDone(status);
    };
    // If the answer is a failure, the account itself is read: it may know about this device although the answer was
    // lost. If the account cannot be read either, a restored game stays, as otherwise no phone might be able to save.
    // The next start tells the account.
    const auto verify = [this, sent = document.SerializeData(), count](CloudSaveRequestStatus status) {
        if (status == CloudSaveRequestStatus::Successful) return count(status);
        const auto compare = [this, sent, count, status](CloudSaveRequestStatus asking, const std::string& known) {
            if (asking != CloudSaveRequestStatus::Successful) KeepLoad();
            // The whole text is compared. The document of this device's last counted save differs
            // at least in its iteration, so 4 does not pass for 5.
            count(known == sent ? CloudSaveRequestStatus::Successful : status);
        };
        backEnd.LoadWithSavedAuthorizationKey(AUTHENTICATION_SAVE_FILE_NAME, {*this, compare});
    };
    RememberSending();
    backEnd.Save(AUTHENTICATION_SAVE_FILE_NAME, document.SerializeData(), {*this, verify});
}

// Called before the account is told about this device, as the answer to that may be lost.
void GameCloudSaveManager::RememberSending() {
    KeyValues().Together([this] {
        localPlayerId.Set(backEnd.GetPlayerId());
        isDataSent.Set(true);
    });
}

// Runs in two steps: the account's document for the code, then the game itself. Until Take starts,
// nothing that the handlers keep has changed, so a failure only has to put the account back.
void GameCloudSaveManager::Load(const std::string& authorizationKey, IsSaveWanted isWanted,
                                Delegate<CloudSaveRequestStatus> onDone) {
    if (!isAuthenticated) return onDone(CloudSaveRequestStatus::AuthenticationError);
    const Delegate<> undoAccountChange = backEnd.RememberAccount();
    const Delegate<CloudSaveRequestStatus> fail(*this, [undoAccountChange, onDone](CloudSaveRequestStatus status) {
        undoAccountChange();
        onDone(status);
    });
    const auto take = [this, isWanted, undoAccountChange, fail, onDone](CloudSaveRequestStatus status,
                                                                        const std::string& text) {
        if (status != CloudSaveRequestStatus::Successful) return fail(status);
        if (text.empty()) return fail(CloudSaveRequestStatus::NoSavedDataExists);
        JsonCloudDataStorage document;
        document.DeserializeData(text);
        if (isWanted && !isWanted(document)) return fail(CloudSaveRequestStatus::NotRequested);
        Take(text, undoAccountChange, onDone);
    };
    const auto compare = [this, authorizationKey, undoAccountChange, take, fail](CloudSaveRequestStatus status,
                                                                                 const std::string& text) {
        if (status != CloudSaveRequestStatus::Successful) return fail(status);
        // The other account counts only once its game has arrived, as the player may quit before that.
        undoAccountChange();
        // The sign-in checked only its own account, which the code need not belong to. On this
        // path fail undoes the account change a second time, so undoAccountChange has to bear
        // being called twice.
        if (ReadAuthData(text).IsOfANewerGame()) return fail(CloudSaveRequestStatus::AuthenticationError);
        // Kept for Take, so that a later Authenticate can recognise this document if the restore
        // was never confirmed.
        loadedFrom = text;
        backEnd.LoadWithInputAuthorizationKey(authorizationKey, MAIN_SAVE_FILE_NAME, {*this, take});
    };
    backEnd.LoadWithInputAuthorizationKey(authorizationKey, AUTHENTICATION_SAVE_FILE_NAME, {*this, compare});
}

void GameCloudSaveManager::Take(const std::string& document, const Delegate<>& undoAccountChange,
                                const Delegate<CloudSaveRequestStatus>& onDone) {
    // Set before the first write and not taken back by the undo, so it still holds after a restore
    // that failed here or was undone.
    hasChangedState = true;
    try {
        // The restored values, the new account and the unconfirmed mark form one change, so that
        // none of them is undone without the others.
        const auto undoStateChange = ServiceLocator::Find<UndoableStore>().TogetherWithUndo([&] {
            // Purchases are put into the text before it is spread, as spreading overwrites what is
            // on the device.
            Spread(paidGoods->AddTo(document));
            RememberSending();
            unconfirmedLoad.Set(loadedFrom);
        });
        const auto undoAll = [undoAccountChange, undoStateChange] {
            undoStateChange();
            undoAccountChange();
        };
        undoLoad = {*this, undoAll};
    } catch (const std::exception& reason) {
        undoAccountChange();
        LogError(fmt::format("Cloud Save | The save cannot be restored: {}", reason.what()));
        return onDone(CloudSaveRequestStatus::OperationFailedError);
    }
    onDone(CloudSaveRequestStatus::Successful);
}

void GameCloudSaveManager::Spread(std::string_view text) {
    JsonCloudDataStorage document;
    document.DeserializeData(text);
    for (const auto& handler : handlers) handler->SpreadData(document);
}

bool GameCloudSaveManager::UndoLoad() {
    if (!undoLoad) return false;
    // The member is emptied before the undo runs, so a second call finds nothing and returns
    // false.
    std::exchange(undoLoad, {})();
    return true;
}
