/*
 * Adds four groups of options to the developers' menu: the player's identity, the stored values,
 * the game server and the cloud save. The options act on the running services and on the same
 * persistent keys as the game, so their effects outlast the session. Changes of identity go
 * through SetUserId, which also fetches the server config and logs the ids. Most results are seen
 * only in the log.
 */
#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DeviceClock.h"
#include "foundation/base/KeyValueStore.h"
#include "foundation/base/PersistentTypes.h"
#include "foundation/platform/DeviceService.h"
#include "kit/EnumNames.h"
#include "kit/Log.h"
#include "runtime/scene/Runtime.h"
#include "server/ServerConfigManager.h"
#include "server/client/ServerConfigRequest.h"
#include "server/client/URLRepositoryService.h"
#include "server/client/UserCohortAssignmentManager.h"
#include "server/client/UserProfileManager.h"
#include "server/cloud/save/CloudSaveService.h"
#include "shell/framework/DeviceData.h"

namespace {

ServerConfigRequest& ConfigRequest() { return ServiceLocator::Find<ServerConfigRequest>(); }

// The paying options write this count directly, without any purchase.
const PersistentInt purchaseCount("purchaseCount");
const PersistentString collectedData("dataHandler");

// --- Who the player is

void ForceUpdateServerConfig() {
    ConfigRequest().CheckForUpdate(
        {ConfigRequest(), [](const std::string& result) { LogInfo("Server Config Updated " + result); }});
}
// Removes the stored config update only. The options for cohorts call ForceUpdateServerConfig
// afterwards to fetch a new one.
void ClearServerConfig() { KeyValues().DeleteKey("UpdateData_cohort"); }

// The device may answer late, so the current id is read inside the callback and compared as it is
// by then. The original id is the one that the device would give a new player, not one that was
// remembered.
void LogUserIds() {
    User().FetchUserIdBasedOnDevice({User(), [](const std::string& original) {
                                         const std::string current = User().GlobalUserId();
                                         LogInfo("UserState | Current UserId: " + current);
                                         LogInfo("UserState | Original UserId: " + original);
                                         LogInfo(fmt::format("UserState | Original And Current UserId Equality: {}",
                                                             original == current ? "True" : "False"));
                                     }});
}
// The id is stored first, so that the update and the log that follow already find the new one.
void SetUserId(std::string id) {
    User().SetGlobalUserID(id);
    ForceUpdateServerConfig();
    LogUserIds();
}
// Contains the current time to 100 ns, so that testers who start again within the same second still get different ids.
void ChangeUserIdRandomly() {
    // Counts from the start of 2000 in local time. A second start one second later gets a number
    // that is higher by 10000000.
    const TimeSpan moment = UtcNow().ToLocal() - DateTime(std::chrono::year(2000) / 1 / 1);
    SetUserId(fmt::format("Debug_Brisquel_{}", moment.count()));
}

class UserManagementDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("User", 1);
        option("Auto Change UserId", ChangeUserIdRandomly).In(DevOptionColor::Red);
        // Fetches the id as Init does for a new player, but stores it through SetUserId, since
        // here the player does change.
        option("Reset To Original UserId",
               [] { User().FetchUserIdBasedOnDevice({User(), [](const std::string& id) { SetUserId(id); }}); });
        option("Set UserId", SetUserId, "id");
        option("Log UserIds", LogUserIds);
        option("Log DeviceId",
               [] { LogInfo(fmt::format("UserState | Device id: {} ", ServiceLocator::Find<Device>().Id())); });
        // A count that is already positive stays: 0 becomes 1, but 7 remains 7. The option below
        // sets it to 0, and the former count is not kept.
        option("Set As Paying User", [] { purchaseCount.Set(std::max(purchaseCount.Get(), 1)); });
        option("Set As NonPaying User", [] { purchaseCount.Set(0); });
        option(
            "Set Cohrot + Change UserID",
            [](std::string id) {
                // The id is not checked here. If the game does not list it, ActivateAssignedCohort
                // replaces it with a random offline cohort at the next start.
                Cohorts().SetAssignedCohortID(id);
                ChangeUserIdRandomly();  // if the server knew the player, it would insist on his former cohort
                ClearServerConfig();
                ForceUpdateServerConfig();
            },
            "id");
        // The cohort already loaded stays in effect for this session; a new one is sought at the
        // next start.
        option("Clear Cohrot", [] {
            Cohorts().ClearCohort();
            ClearServerConfig();
            ForceUpdateServerConfig();
        });
    }
};
const Named<UserManagementDevOptions, DevelopmentOptionsDefinition> namedUser("UserManagementDevOptions");

class UserCacheManagementDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("User Cache", 2);
        option(
            "Clear Keepstore Key",
            [](std::string key) {
                // Has to be logged before the deletion, as afterwards the answer would be False
                // for every key.
                LogInfo(fmt::format("Going to Delete {} which having key was: {}", key,
                                    KeyValues().HasKey(key) ? "True" : "False"));
                KeyValues().DeleteKey(key);
            },
            "key");
        // Only the number 1 keeps the id. With any other number the player has none afterwards,
        // and UserProfileManager::Init fetches one at the next start.
        option(
            "Clear Data And Close",
            [](int shouldKeepCurrentUserId) {
                // Read before DeleteAll erases it, to be written back afterwards.
                const std::string id = User().GlobalUserId();
                Runtime::Get().Quit();
                KeyValues().DeleteAll();
                if (shouldKeepCurrentUserId == 1) User().SetGlobalUserID(id);
                Quorvix::DeviceData::Clear();
            },
            "shouldKeepCurrentUserId");
    }
};
const Named<UserCacheManagementDevOptions, DevelopmentOptionsDefinition> namedCache("UserCacheManagementDevOptions");

// --- The game server

void UseGameServer(std::string URLs::* server) {
    // The pointer to a member picks one address out of the current URLs. Only the config request
    // is redirected here; features that copied their address at the start keep it.
    ConfigRequest().SetServerURL(ServiceLocator::Find<URLRepositoryService>().CurrentUrls().*server);
}

class GameServerDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Java Server", 3);
        option("Update Server Config", ForceUpdateServerConfig);
        option("Clear Cohort Config", ClearServerConfig);
        option("Reset server config to local config",
               [] { ServiceLocator::Find<ServerConfigManager>().RestoreBuiltIn(); });
        // Lets developers see how the game copes with a failing server. The option below points
        // the config request back to the real one.
        option("Force Server Downness", [] { UseGameServer(&URLs::QuillmarkFailServer); });
        option("Reset Server Upness", [] { UseGameServer(&URLs::QuillmarkServer); });
    }
};
const Named<GameServerDevOptions, DevelopmentOptionsDefinition> namedServer("GameServerDevOptions");

// --- The cloud save

template <class Status>
Delegate<Status> Logged(std::string_view what) {
    // Makes a callback that logs the name of any status enum. The lambda keeps a string_view, not
    // a copy, so `what` must outlive the request. The string literals passed below do.
    return {CloudSave(), [what](Status status) { LogInfo(fmt::format("Cloud {} Status : {}", what, NameOf(status))); }};
}

// Hands the data to the save manager as if it had been loaded, without asking the cloud. "Fake
// Load", "Load Collected Data" and "Spread Data With Handler" all end here.
void Spread(std::string data) {
    CloudSave().Manager().Spread(data);
    LogInfo("Spreading Done!");
}

class CloudServiceDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Cloud Save", 17);
        option("Fake Load", Spread, "data");
        option("Authenticate CloudSave",
               [] { CloudSave().Authenticate(Logged<AuthenticationStatus>("Save Authentication")); });
        option("Save On Cloud", [] { CloudSave().Save(Logged<CloudSaveRequestStatus>("Save")); });
        option(
            "Load from Cloud",
            [](std::string code) {
                CloudSave().TryResolveAuthenticationAndLoad(code, Logged<CloudSaveRequestStatus>("Load"));
            },
            "authorizationCode");
        // Each handler adds its part to the same storage, and the whole is stored as one text on
        // the device. It stays there for "Load Collected Data", even after a restart, so a save
        // can be tried out without the cloud.
        option("Collect Data With Handler", [] {
            JsonCloudDataStorage storage;
            for (const auto& handler : CloudSave().Handlers()) handler->CollectData(storage);
            collectedData.Set(storage.SerializeData());
            LogInfo(collectedData.Get());
        });
        // Logs the text before spreading it, so the log shows what was loaded even if spreading it
        // goes wrong.
        option("Load Collected Data", [] {
            LogInfo(collectedData.Get());
            Spread(collectedData.Get());
        });
        option("Spread Data With Handler", Spread, "data");
    }
};
const Named<CloudServiceDevOptions, DevelopmentOptionsDefinition> namedCloud("CloudServiceDevOptions");

}  // namespace
