#pragma once

#include <deque>
#include <memory>

#include "foundation/base/ServiceLocator.h"
#include "kit/Signal.h"
#include "server/cloud/save/GameCloudSaveManager.h"

// Saves the player's progress outside the device. If several devices share an account, only the one that saved last may
// go on saving; the others have to restore first. Operations that are requested at the same time run one after another.
class CloudSaveService : public virtual Service {
  public:
    CloudSaveService();

    void SetServiceActive(bool value) { isServiceActive = value; }
    bool IsServiceActive() const;

    void Authenticate(Delegate<AuthenticationStatus> onDone);
    void Save(Delegate<CloudSaveRequestStatus> onDone);
    // Restores the save that belongs to the code. Even if this fails, the game has to be restarted afterwards if
    // MustRestart says so.
    void TryResolveAuthenticationAndLoad(const std::string& authorizationKey, Delegate<CloudSaveRequestStatus> onDone,
                                         IsSaveWanted isWanted = {});
    bool MustRestart() const { return manager->HasChangedState(); }

    // Signs in while the game starts, in the background.
    void AuthenticateAtStart(bool isFirstPlay);

    AuthenticationStatus Status() const { return status; }
    CloudSaveRequestStatus LastSaveRequestStatus() const { return lastSaveRequestStatus; }
    bool IsStatusAcceptableToSave() const;
    bool CanPlayerSave() const;  // when he asks for it; in some states the game does not save by itself
    bool IsStatusAcceptableToRestore() const;
    bool IsServerAuthenticated() const { return backEnd->IsAuthenticated(); }
    bool IsAuthenticationInProgress() const { return isAuthenticationInProgress; }
    bool IsAllDependenciesResolved() const { return backEnd->IsDependenciesResolved(); }
    bool HasSwitchedCloudServer() const { return hasSwitchedCloudServer; }  // since the last run
    bool HasGivenUp() const;    // after failed sign-ins in several runs in a row
    bool HasSaveCodes() const;  // whether restoring needs a code that the player types
    std::string GetLocalSavedAuthorizationKey() const { return backEnd->GetSavedAuthorizationKey(); }

    ICloudSaveImplementationController& BackEnd() { return *backEnd; }
    GameCloudSaveManager& Manager() { return *manager; }
    const CloudDataHandlers& Handlers() const { return handlers; }

    Signal<AuthenticationStatus> OnAuthenticateCallBack;  // after each attempt to sign in

  private:
    void Enqueue(Delegate<> operation);
    void EndOperation();

    void SignIn(Delegate<AuthenticationStatus> onDone);
    void Restore(const std::string& authorizationKey, IsSaveWanted isWanted, Delegate<CloudSaveRequestStatus> onDone);
    AuthenticationStatus CheckAuthenticationConflict(const CloudSaveAuthData& cloud) const;

    const CloudDataHandlers handlers = CreateCloudDataHandlers();
    std::unique_ptr<ICloudSaveImplementationController> backEnd;
    std::unique_ptr<GameCloudSaveManager> manager;
    std::deque<Delegate<>> operations;  // the first one is under way

    AuthenticationStatus status = AuthenticationStatus::NotAuthenticated;
    CloudSaveRequestStatus lastSaveRequestStatus = CloudSaveRequestStatus::NotRequested;
    bool isServiceActive = false;
    bool isAuthenticationInProgress = false;
    bool hasCountedFailure = false;  // in this run
    bool hasSwitchedCloudServer = false;
};
inline CloudSaveService& CloudSave() { return ServiceLocator::Find<CloudSaveService>(); }
