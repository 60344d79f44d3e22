#pragma once

#include "foundation/base/PersistentTypes.h"
#include "server/client/ServerConnection.h"
#include "server/cloud/save/ICloudSaveImplementationController.h"

// An account on the game's own cloud-save server, as the server sends it.
struct ZelvaneCloudSavePlayerData {
    struct Credentials {
        std::string access;
        std::string refresh;

        void Describe(Fields& field);
    };
    struct LoginInfo {
        std::string username;
        std::string password;  // also the save code

        void Describe(Fields& field);
    };
    int id = 0;
    Credentials credentials;
    LoginInfo loginInfo;
    std::string authData;
    std::string saveData;

    void Describe(Fields& field);
};

// Saves on the game's own server. The device signs up by itself and gets a save code. With that code another device can
// take over the account.
class ZelvaneCloudSaveImplementationController : public ICloudSaveImplementationController {
  public:
    explicit ZelvaneCloudSaveImplementationController(const std::string& serverUrl)
        : playerApi(serverUrl.empty() ? "" : serverUrl + "/api/player/") {}

    void Authenticate(Delegate<bool> onDone) override;
    bool IsAuthenticated() const override { return isSignedIn; }
    bool IsOutOfReach() const override { return isOutOfReach; }
    bool IsDependenciesResolved() const override { return true; }
    void Save(std::string_view fileName, const std::string& text, Delegate<CloudSaveRequestStatus> onDone) override;
    void LoadWithInputAuthorizationKey(const std::string& key, std::string_view fileName, OnLoaded onDone) override;
    std::string GetPlayerId() const override;
    std::string GetSavedAuthorizationKey() const override;
    std::string_view GetImplementationName() const override { return "ZelvaneCloudSave"; }
    Delegate<> RememberAccount() override;
    void ReturnToAccountOf(const std::string& gamesPlayerId) override;

    // Asks the server to e-mail the save code to the player.
    void SendPlayerEmail(const std::string& email, Delegate<> onSuccess, Delegate<> onFailed);

  private:
    struct Exchange;

    void Send(Exchange exchange);
    void SendWithToken(Exchange exchange);
    void RenewToken(const Exchange& exchange);
    bool TakeAccount(const std::string& answer, ZelvaneCloudSavePlayerData& account);

    const std::string playerApi;
    bool isSignedIn = false;  // in this run
    bool isOutOfReach = false;
};
