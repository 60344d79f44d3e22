/*
 * Chooses the back end from the server's configuration and runs sign-ins, saves and restores on
 * it, one at a time. Each request enters a queue, signs in afresh so that status is current, and
 * then lets status decide whether the manager may save or load. An operation has to call
 * EndOperation exactly once, before it tells its caller, as otherwise the queue stands still or
 * loses an entry. Failed sign-ins are counted across runs, and after too many the game no longer
 * signs in at its start.
 */
#include "server/cloud/save/CloudSaveService.h"

#include <fmt/format.h>

#include "foundation/base/TimeScheduler.h"
#include "foundation/platform/DeviceService.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "server/client/URLRepositoryService.h"
#include "server/cloud/save/GoogleCloudSaveImplementationController.h"
#include "server/cloud/save/ZelvaneCloudSaveImplementationController.h"

using enum AuthenticationStatus;

namespace {

// Counts runs, not attempts: three runs that each counted a failure, without a success between
// them, reach the limit.
constexpr int ACCEPTABLE_SERVER_AUTHENTICATION_FAILED_COUNT = 3;
const PersistentInt failedIterations("ServerAuthenticationFailedIterations");
const PersistentString lastUsedCloudServer("LastUsedCloudServer");

constexpr std::string_view GameManagerType = "Zoror3.CloudSave.GameCloudSaveManager";
constexpr std::string_view GoogleType = "Zoror3.CloudSave.GoogleCloudSaveImplementationController";
constexpr std::string_view ZelvaneType = "Zoror3.CloudSave.ZelvaneCloudSaveImplementationController";

struct CloudSaveServiceConfig {
    std::string cloudSaveManagerType{GameManagerType};
    std::string cloudSaveImplementationControllerType{ZelvaneType};

    void Describe(Fields& field) {
        field("cloudSaveManagerType", cloudSaveManagerType);
        field("cloudSaveImplementationControllerType", cloudSaveImplementationControllerType);
    }
};

std::string OwnServer() { return ServiceLocator::Find<URLRepositoryService>().CurrentUrls().CloudSaveServer; }

}  // namespace

CloudSaveService::CloudSaveService() {
    const auto config = ServerConfig::Block<CloudSaveServiceConfig>("cloudSaveServiceConfig");
    // Both names have to match. Any other value, even an unknown one, leads to the Google back
    // end.
    const bool isOwn =
        config.cloudSaveManagerType == GameManagerType && config.cloudSaveImplementationControllerType == ZelvaneType;
    if (isOwn)
        backEnd = std::make_unique<ZelvaneCloudSaveImplementationController>(OwnServer());
    else
        backEnd = std::make_unique<GoogleCloudSaveImplementationController>();
    manager = std::make_unique<GameCloudSaveManager>(*backEnd, handlers);

    const std::string used(isOwn ? ZelvaneType : GoogleType);
    const std::string lastUsed = lastUsedCloudServer.Get();
    // An empty name means that no run has stored one yet, which is no switch. The new name is
    // stored at once, so the flag is true only in the first run after a switch.
    hasSwitchedCloudServer = !lastUsed.empty() && lastUsed != used;
    if (lastUsed != used) lastUsedCloudServer.Set(used);
}

// --- One after the other

// An operation is called as a copy, as it may end at once and leave the queue.
void CloudSaveService::Enqueue(Delegate<> operation) {
    operations.push_back(std::move(operation));
    // Only an operation that finds the queue empty starts here. With one under way, a second
    // brings the size to 2 and waits for EndOperation.
    if (operations.size() == 1) Delegate<>(operations.front())();
}

void CloudSaveService::EndOperation() {
    operations.pop_front();
    // The next operation is already at the front while it waits for the scheduler, so a request
    // made meanwhile sees a size of at least 2 and cannot start beside it.
    if (!operations.empty())
        ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, [this] { Delegate<>(operations.front())(); }});
}

// --- Signing in

bool CloudSaveService::IsServiceActive() const { return isServiceActive; }

void CloudSaveService::Authenticate(Delegate<AuthenticationStatus> onDone) {
    const auto finish = [this, onDone](AuthenticationStatus result) {
        // The queue moves on first, so onDone may itself request another operation, as
        // AuthenticateAtStart does.
        EndOperation();
        onDone(result);
    };
    Enqueue({*this, [this, finish] { SignIn({*this, finish}); }});
}

void CloudSaveService::SignIn(Delegate<AuthenticationStatus> onDone) {
    // Being offline fails without counting toward giving up, and OnAuthenticateCallBack is not
    // raised on this path.
    if (!isServiceActive || !ServiceLocator::Find<Device>().IsOnline()) {
        status = isServiceActive ? AuthenticationFailed : ServiceDeactivated;
        return onDone(status);
    }
    isAuthenticationInProgress = true;
    manager->Authenticate({*this, [this, onDone](const std::optional<CloudSaveAuthData>& cloud) {
                               status = cloud ? CheckAuthenticationConflict(*cloud) : AuthenticationFailed;
                               // A conflict still counts as a success here, as the account could
                               // be read. The exchange comes last in the condition, so
                               // hasCountedFailure is set only by a failure that is counted: two
                               // such failures in one run raise the number by 1.
                               if (cloud)
                                   failedIterations.Set(0);
                               else if (!backEnd->IsAuthenticated() && !backEnd->IsOutOfReach() &&
                                        !std::exchange(hasCountedFailure, true))
                                   failedIterations.Set(failedIterations.Get() + 1);
                               isAuthenticationInProgress = false;
                               OnAuthenticateCallBack.Raise(status);
                               onDone(status);
                           }});
}

// The first rule that fits wins. If this device has sent data as player A and is now signed in as
// B, the result is one of the two different accounts, whichever device B's account names. If it
// has never sent data, the players are not compared at all.
AuthenticationStatus CloudSaveService::CheckAuthenticationConflict(const CloudSaveAuthData& cloud) const {
    const bool isCloudEmpty = cloud.playerAuthId.empty();
    const bool isSameDevice = cloud.deviceId == ServiceLocator::Find<Device>().Id();
    if (cloud.IsOfANewerGame()) return olderAppVersion;
    if (!manager->IsEverDataSentToServer())
        return isCloudEmpty ? Successful : isSameDevice ? DataNotSync : DifferentDeviceWithEmptyLocal;
    if (backEnd->GetPlayerId() != manager->GetLocalSavedPlayerId())
        return isCloudEmpty ? DifferentEmptyAccount : DifferentFullAccount;
    if (isCloudEmpty) return manager->HasEverSaved() ? SameEmptyAccount : Successful;
    return isSameDevice ? Successful : DifferentDeviceWithFullLocal;
}

bool CloudSaveService::HasGivenUp() const {
    return failedIterations.Get() >= ACCEPTABLE_SERVER_AUTHENTICATION_FAILED_COUNT;
}

void CloudSaveService::AuthenticateAtStart(bool isFirstPlay) {
    bool isCloudSaveActive = true;
    ServiceLocator::Find<ServerConfigManager>().Read("isCloudSaveActive", &isCloudSaveActive, ValueTypeOf<bool>());
    // A back end with save codes needs a server address, so an empty one turns the service off.
    // This is set even if no sign-in follows.
    SetServiceActive(isCloudSaveActive && !(HasSaveCodes() && OwnServer().empty()));
    if (isFirstPlay || !IsAllDependenciesResolved() || HasGivenUp()) return;
    Authenticate({*this, [this](AuthenticationStatus result) {
                      // The back end is signed in but the account could not be read, so this is
                      // tried once more; the second result is not looked at.
                      if (result == AuthenticationFailed && backEnd->IsAuthenticated()) Authenticate({});
                  }});
}

// --- Saving and restoring

bool CloudSaveService::HasSaveCodes() const { return backEnd->GetImplementationName() == "ZelvaneCloudSave"; }

bool CloudSaveService::IsStatusAcceptableToSave() const { return status == Successful || status == SameEmptyAccount; }

// A player who lost the login of his account, as on a phone that was set up from a backup, got a new and empty one. He
// may save there.
bool CloudSaveService::CanPlayerSave() const {
    return IsStatusAcceptableToSave() || (status == DifferentEmptyAccount && HasSaveCodes());
}

// A code may belong to another account than the one that is signed in.
bool CloudSaveService::IsStatusAcceptableToRestore() const {
    if (status == NotAuthenticated || status == AuthenticationFailed || status == ServiceDeactivated) return false;
    // With codes, even an empty account or one saved by a newer game does not prevent a restore,
    // as the code can point elsewhere. Load checks the version of the account it reaches.
    return HasSaveCodes() ||
           (status != SameEmptyAccount && status != DifferentEmptyAccount && status != olderAppVersion);
}

void CloudSaveService::Save(Delegate<CloudSaveRequestStatus> onDone) {
    const auto finish = [this, onDone](CloudSaveRequestStatus result) {
        lastSaveRequestStatus = result;
        if (result == CloudSaveRequestStatus::Successful) status = Successful;  // the account is no longer empty
        EndOperation();
        onDone(result);
    };
    const auto save = [this, finish](AuthenticationStatus) {
        // The sign-in has just updated status, so its argument is not needed. Once a restore has
        // changed the stored state, saving is refused.
        if (!CanPlayerSave() || MustRestart()) return finish(CloudSaveRequestStatus::AuthenticationError);
        manager->Save({*this, finish});
    };
    Enqueue({*this, [this, save] { SignIn({*this, save}); }});
}

void CloudSaveService::TryResolveAuthenticationAndLoad(const std::string& authorizationKey,
                                                       Delegate<CloudSaveRequestStatus> onDone, IsSaveWanted isWanted) {
    const auto finish = [this, onDone](CloudSaveRequestStatus result) {
        EndOperation();
        onDone(result);
    };
    const auto restore = [this, authorizationKey, isWanted, finish](AuthenticationStatus) {
        Restore(authorizationKey, isWanted, {*this, finish});
    };
    Enqueue({*this, [this, restore] { SignIn({*this, restore}); }});
}

void CloudSaveService::Restore(const std::string& authorizationKey, IsSaveWanted isWanted,
                               Delegate<CloudSaveRequestStatus> onDone) {
    if (!IsStatusAcceptableToRestore()) return onDone(CloudSaveRequestStatus::AuthenticationError);
    const auto confirm = [this, onDone](CloudSaveRequestStatus result) {
        // If the account could not be told about this device, the restore is undone. If it can no longer be undone, the
        // account is told at the next start.
        if (result != CloudSaveRequestStatus::Successful && manager->UndoLoad()) return onDone(result);
        status = Successful;
        onDone(CloudSaveRequestStatus::Successful);
    };
    // On a back end without codes, a device that may already save need not be announced to the
    // account again.
    const bool mustConfirm = status != Successful || HasSaveCodes();
    const auto take = [this, mustConfirm, confirm, onDone](CloudSaveRequestStatus result) {
        if (result == CloudSaveRequestStatus::Successful && mustConfirm)
            manager->SaveAuthenticationData({*this, confirm});
        else
            onDone(result);
    };
    manager->Load(authorizationKey, std::move(isWanted), {*this, take});
}
