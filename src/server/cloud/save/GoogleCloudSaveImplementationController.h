#pragma once

#include "foundation/base/ServiceLocator.h"
#include "server/cloud/save/ICloudSaveImplementationController.h"

// The phone's game services, if it has any: a sign-in, and saved games under the player's account. If there are two
// versions of a saved game, the one that was stored earlier counts.
class PlatformGameServices : public virtual Service {
  public:
    virtual bool IsInstalled() const = 0;
    virtual void SignIn(Delegate<bool> onDone) = 0;
    virtual bool IsSignedIn() const = 0;
    virtual std::string UserId() const = 0;
    virtual void WriteSavedGame(std::string_view name, const std::string& bytes,
                                Delegate<CloudSaveRequestStatus> onDone) = 0;
    // Reads an empty text if the game was never written.
    virtual void ReadSavedGame(std::string_view name, Delegate<CloudSaveRequestStatus, const std::string&> onDone) = 0;
};

// Saves under the account that is signed in to the phone. No code is needed.
class GoogleCloudSaveImplementationController : public ICloudSaveImplementationController {
  public:
    void Authenticate(Delegate<bool> onDone) override;
    bool IsAuthenticated() const override;
    bool IsDependenciesResolved() const override;
    void Save(std::string_view fileName, const std::string& text, Delegate<CloudSaveRequestStatus> onDone) override;
    void LoadWithInputAuthorizationKey(const std::string& key, std::string_view fileName, OnLoaded onDone) override;
    std::string GetPlayerId() const override;
    std::string_view GetImplementationName() const override { return "GoogleSavedGame"; }
};
