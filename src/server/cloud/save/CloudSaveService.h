#pragma once

#include <deque>
#include <memory>

#include "foundation/base/ServiceLocator.h"
#include "kit/Signal.h"
#include "server/cloud/save/GameCloudSaveManager.h"

// Keeps the player's progress where it outlives the device. Of the devices that share an account only the one that
// saved last may go on saving; another one has to restore first. What is asked for at the same time is done one after
// the other.
class CloudSaveService : public virtual Service {
  public:
    CloudSaveService();

    void SetServiceActive(bool value) { isServiceActive = value; }
    bool IsServiceActive() const;

    void Authenticate(Delegate<AuthenticationStatus> onDone);
    void Save(Delegate<CloudSaveRequestStatus> onDone);
    // Makes the save behind the code this device's; then the game has to be started anew, whatever came of it, if
    // MustRestart says so.
    void TryResolveAuthenticationAndLoad(const std::string& authorizationKey, Delegate<CloudSaveRequestStatus> onDone);
    bool MustRestart() const { return manager->HasChangedState(); }

    // While the game starts, in the background.
    void AuthenticateAtStart(bool isFirstPlay);

    AuthenticationStatus Status() const { return status; }
    CloudSaveRequestStatus LastSaveRequestStatus() const { return lastSaveRequestStatus; }
    bool IsStatusAcceptableToSave() const;
    bool CanPlayerSave() const;  // by his own decision, which some statuses need
    bool IsStatusAcceptableToRestore() const;
    bool IsServerAuthenticated() const { return backEnd->IsAuthenticated(); }
    bool IsAuthenticationInProgress() const { return isAuthenticationInProgress; }
    bool IsAllDependenciesResolved() const { return backEnd->IsDependenciesResolved(); }
    bool HasSwitchedCloudServer() const { return hasSwitchedCloudServer; }  // since the last run
    bool HasGivenUp() const;    // after several runs in a row whose sign-ins failed
    bool HasSaveCodes() const;  // the player types one to restore
    std::string GetLocalSavedAuthorizationKey() const { return backEnd->GetSavedAuthorizationKey(); }

    ICloudSaveImplementationController& BackEnd() { return *backEnd; }
    GameCloudSaveManager& Manager() { return *manager; }
    const CloudDataHandlers& Handlers() const { return handlers; }

    Signal<AuthenticationStatus> OnAuthenticateCallBack;  // after each sign-in that was tried

  private:
    void Begin(Delegate<> operation);
    void End();

    void SignIn(Delegate<AuthenticationStatus> onDone);
    void Restore(const std::string& authorizationKey, Delegate<CloudSaveRequestStatus> onDone);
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
