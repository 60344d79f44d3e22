#pragma once

#include <gtest/gtest.h>

#include "foundation/platform/StoredValues.h"
#include "map/MapServices.h"
#include "server/cloud/save/CloudSaveService.h"
#include "server/cloud/save/GoogleCloudSaveImplementationController.h"
#include "server/profile/UserManagementServices.h"
#include "shell/data/DataManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "tests/support/client/OnlineStage.h"

// A player's phone. It keeps what it has stored while the player uses another one.
struct Phone {
    explicit Phone(const std::string& name)
        : id(name),
          folder(std::filesystem::temp_directory_path() / fmt::format("phone-{}-{}", getpid(), name)),
          values((std::filesystem::remove_all(folder), folder / "values")) {}
    ~Phone() { std::filesystem::remove_all(folder); }

    std::string id;
    std::filesystem::path folder;
    StoredValues values;
};

// The server's setting for saving games with the phones' own game services.
constexpr const char* PhonesOwnServices =
    R"({"cloudSaveImplementationControllerType": "Zoror3.CloudSave.GoogleCloudSaveImplementationController"})";

// The phone maker's game services, which some phones have.
struct PhoneGames : PlatformGameServices {
    bool isInstalled = true, isSignedIn = false;
    std::map<std::string, std::string, std::less<>> games;
    CloudSaveRequestStatus reading = CloudSaveRequestStatus::Successful;  // what reading the progress answers

    bool IsInstalled() const override { return isInstalled; }
    void SignIn(Delegate<bool> onDone) override { onDone(isSignedIn = true); }
    bool IsSignedIn() const override { return isSignedIn; }
    std::string UserId() const override { return "ann"; }
    void WriteSavedGame(std::string_view name, const std::string& bytes,
                        Delegate<CloudSaveRequestStatus> onDone) override {
        games[std::string(name)] = bytes;
        onDone(CloudSaveRequestStatus::Successful);
    }
    void ReadSavedGame(std::string_view name, Delegate<CloudSaveRequestStatus, const std::string&> onDone) override {
        onDone(name == MAIN_SAVE_FILE_NAME ? reading : CloudSaveRequestStatus::Successful, games[std::string(name)]);
    }
};

// Several phones with the game, and one server. One phone is used at a time.
class CloudPhones {
  public:
    explicit CloudPhones(Stage::Show show = Stage::Show::Nothing) : game(show) {
        for (const char* name : {"CharactersManager", "UserAvatarManager"})
            game.Configure(std::string("configurations/") + name);
        Use(first);
    }

    // Starts the game on this phone.
    void Use(Phone& phone) {
        game.device.id = phone.id;
        game.device.advertisingId = "player on " + phone.id;
        Use(phone.values);
    }
    // Starts it on the same phone, with what is stored here.
    void Use(KeyValueStore& values) {
        services.reset();
        ServiceLocator::Replace<KeyValueStore>(values);
        game.Start();
        services.emplace();
        services->cloudSave->SetServiceActive(true);
    }

    AuthenticationStatus SignIn() {
        return Answer<AuthenticationStatus>([this](auto onDone) { services->cloudSave->Authenticate(onDone); });
    }
    CloudSaveRequestStatus Save() {
        return Answer<CloudSaveRequestStatus>([this](auto onDone) { services->cloudSave->Save(onDone); });
    }
    CloudSaveRequestStatus Restore(const std::string& code) {
        return Answer<CloudSaveRequestStatus>(
            [&](auto onDone) { services->cloudSave->TryResolveAuthenticationAndLoad(code, onDone); });
    }
    std::string Code() { return services->cloudSave->GetLocalSavedAuthorizationKey(); }
    GameProfiler& Profile() { return game.player->profiler; }

    struct Services {
        Services() : challenge(NeighborhoodChallengeSettings(), NeighborhoodChallengeServerConfig()) {}

        Provided<MapManager> maps;
        Provided<MapItemManager> items;
        Provided<MapItemPurchaseManager> purchases;
        Provided<MapCharactersManager> people;
        Provided<TaskManager> tasks;
        Provided<DataManager> data;
        Provided<NeighborhoodChallengeManager> challenge;
        UserManagementServices profile;
        Provided<CloudSaveService> cloudSave;
    };
    OnlineStage game;
    Phone first{"first"}, second{"second"};
    std::optional<Services> services;

  private:
    template <class Status, class Ask>
    Status Answer(Ask ask) {
        std::optional<Status> answer;
        ask(Delegate<Status>(game.player->profiler, [&](Status status) { answer = status; }));
        game.RunUntil([&] { return answer.has_value(); });
        return answer.value();
    }
};
