/*
 * Gives developers three groups of options: for the sign-in server, for the stored credentials and
 * for the list of server addresses. The options act directly on the running services and on
 * LocalStorage, so their effects on storage outlast the option. Services are looked up when an
 * option runs, not when it is described. Keys and passwords pass through Masked before they are
 * logged.
 */
#include <fmt/format.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DebugPro.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "server/client/BrisquelServerCommunicationService.h"
#include "server/client/LocalStorage.h"
#include "server/client/URLRepositoryService.h"

namespace {

constexpr const char* AddressThatNeverAnswers = "http://192.0.2.1/";  // in a network reserved for examples

BrisquelJWTRequestHandler& Handler() {
    return ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler();
}
URLRepositoryService& Urls() { return ServiceLocator::Find<URLRepositoryService>(); }

// One star for each byte, so the log still shows the length and whether there is a secret at all:
// "abc" becomes "***".
std::string Masked(const std::string& secret) { return std::string(secret.size(), '*'); }

// Changes the handler's address only. The URL repository keeps its own, which is how
// UseKnownServer finds the way back.
void SetServer(const std::string& address) {
    Handler().baseURI = address;
    LogInfo("Server DevOptions | URI Changed to " + address);
}
void UseKnownServer() { SetServer(Urls().CurrentUrls().JWTServer); }

void LogCredentials() {
    // If nothing is stored, two empty keys are logged, which looks the same as stored keys that
    // are empty.
    const JWTCredentials credentials = LocalStorage::LoadCredentials().value_or(JWTCredentials());
    LogInfo(fmt::format("JWT Credentials DevOptions | JWT Credentials: {} {}", Masked(credentials.accessKey),
                        Masked(credentials.refreshKey)));
}

void RefreshCredentials() {
    Handler().RefreshCredentials(
        {Handler(),
         [] {
             LogInfo("JWT Credentials DevOptions | Getting New Credentials Succeed");
             // The callback brings no credentials, so they are read back from storage. The log
             // thus shows what was really saved.
             LogCredentials();
         }},
        {Handler(), [] { LogError("JWT Credentials DevOptions | Getting New Credentials FAILED"); }});
}

// Spoils one stored key, chosen by the member pointer: "abc" becomes "abc_Expired", and a second
// run appends the text again. A spoiled access key leads to a renewal in JWTRequestHandler once
// the server refuses it with 401. A spoiled refresh key shows its effect only when a renewal is
// needed, so expire both to try the way to new credentials.
void Expire(std::string JWTCredentials::* key) {
    auto credentials = LocalStorage::LoadCredentials();
    // Without stored credentials there is nothing to spoil, and saving would create a pair out of
    // nothing.
    if (!credentials) return;
    (*credentials).*key += "_Expired";
    LocalStorage::SaveCredentials(*credentials);
}

class ServerDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("JWT Server", 4);
        option("Force Server Downness", [] { SetServer(AddressThatNeverAnswers); });
        option("Reset Server Upness", UseKnownServer);
        option("Switch To Production", UseKnownServer);
        option("Switch To Stage", UseKnownServer);
        option("Log User & Pass", [] {
            const SigninInfo login = LocalStorage::LoadSigninInfo();
            LogInfo(
                fmt::format("Server DevOptions | Username: {} - Password: {}", login.username, Masked(login.password)));
        });
        option(
            "Signin",
            [](std::string username, std::string password) {
                // Saved before the refresh, so that a sign-in reading the stored info finds the
                // new name and password.
                LocalStorage::SaveSigninInfo({username, password});
                RefreshCredentials();
            },
            "username", "password");
        // Stores two empty texts, after which IsComplete() is false. The stored credentials are
        // not touched, so they can still be used.
        option("Clear Signin Info", [] { LocalStorage::SaveSigninInfo({}); });
    }
};
const Named<ServerDevOptions, DevelopmentOptionsDefinition> namedServer("ServerDevOptions");

class JWTCredentialsDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("JWT Server Credentials", 5);
        option("Expire AccessKey", [] { Expire(&JWTCredentials::accessKey); });
        option("Expire RefreshKey", [] { Expire(&JWTCredentials::refreshKey); });
        option("Refresh Credentials", RefreshCredentials);
        option("Log Credentials", LogCredentials);
    }
};
const Named<JWTCredentialsDevOptions, DevelopmentOptionsDefinition> namedCredentials("JWTCredentialsDevOptions");

class URLRepositoryDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("URL Repository", 5);
        // This changes the repositories and default addresses of the service and asks for a new
        // list. It does not set the handler's baseURI, as SetServer does.
        option("Switch To Stage URLs", [] { Urls().SetServerEnvironment(ServerEnvironment::Stage); });
        option("Switch To Production URLs", [] { Urls().SetServerEnvironment(ServerEnvironment::Production); });
        option("Log Current URLs", [] { LogInfo("Current URLs: " + ToJson(Urls().CurrentUrls())); });
    }
};
const Named<URLRepositoryDevOptions, DevelopmentOptionsDefinition> namedUrls("URLRepositoryDevOptions");

}  // namespace
