#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "kit/Delegate.h"
#include "server/cloud/save/CloudSaveStatus.h"

// The two texts that an account keeps.
inline constexpr std::string_view MAIN_SAVE_FILE_NAME = "mainSave";                      // the progress
inline constexpr std::string_view AUTHENTICATION_SAVE_FILE_NAME = "authenticationSave";  // who saved it

// The place where saves are stored. Every call is answered once.
class ICloudSaveImplementationController : public virtual Living {
  public:
    using OnLoaded = Delegate<CloudSaveRequestStatus, const std::string&>;  // an empty text was never written

    virtual void Authenticate(Delegate<bool> onDone) = 0;
    virtual bool IsAuthenticated() const = 0;
    virtual bool IsOutOfReach() const { return false; }  // the last request got no answer
    virtual bool IsDependenciesResolved() const = 0;     // the device has everything that it needs
    virtual void Save(std::string_view fileName, const std::string& text, Delegate<CloudSaveRequestStatus> onDone) = 0;
    // With the code of another account, that account becomes this device's.
    virtual void LoadWithInputAuthorizationKey(const std::string& key, std::string_view fileName, OnLoaded onDone) = 0;
    void LoadWithSavedAuthorizationKey(std::string_view fileName, OnLoaded onDone) {
        LoadWithInputAuthorizationKey(GetSavedAuthorizationKey(), fileName, std::move(onDone));
    }
    virtual std::string GetPlayerId() const = 0;
    virtual std::string GetSavedAuthorizationKey() const { return {}; }  // the player's save code
    virtual std::string_view GetImplementationName() const = 0;

    // Returns a delegate that brings back the current account.
    virtual Delegate<> RememberAccount() { return {}; }
    // Brings it back after a restart if the game was killed between taking over an account and its save.
    // `gamesPlayerId` is the account to which this device's game belongs.
    virtual void ReturnToAccountOf(const std::string& gamesPlayerId) {}
};
