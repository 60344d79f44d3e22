/*
 * Talks to the save server over HTTP: it signs the device in, sends and restores saves, and asks
 * for mails. Each public request builds an Exchange from a path, a body and two delegates. Signing
 * in goes straight to Send, while the other requests pass through SendWithToken, which adds the
 * access token. If Send learns that the token has expired, RenewToken gets a new one and repeats
 * the request once. The login lives in the secret store and the account's id in a persistent
 * value, so both outlast the game's run, unlike isSignedIn.
 */
#include "server/cloud/save/ZelvaneCloudSaveImplementationController.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "foundation/base/SecretStore.h"
#include "foundation/platform/DeviceService.h"
#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "server/AnswerReading.h"
#include "server/client/UrlEncoded.h"

namespace {

constexpr const char* PasswordKey = "ZelvaneCloudSave_PlayerToken";
constexpr const char* AccessKey = "ZelvaneCloudSave_PlayerAccess";
constexpr const char* RefreshKey = "ZelvaneCloudSave_PlayerRefresh";
constexpr const char* UsernameKey = "ZelvaneCloudSave_ZelvaneId";
// These four belong to one account and are always set aside and brought back together.
constexpr const char* LoginKeys[] = {PasswordKey, AccessKey, RefreshKey, UsernameKey};
const PersistentInt playerId("ZelvaneCloudSave_PlayerID");

// Where a login is kept while another account may take its place.
std::string FormerKey(std::string_view key) { return fmt::format("{}_Former", key); }

constexpr const char* NotSent = "NO_INTERNET_CONNECTION";

// Changes the two tokens only; the username and the password stay.
void Remember(const ZelvaneCloudSavePlayerData::Credentials& credentials) {
    Secrets().SetSecrets({{AccessKey, credentials.access}, {RefreshKey, credentials.refresh}});
}

bool SaysTokenExpired(const std::string& failure) {
    Json answer;
    // True for an answer such as {"code": "token_not_valid"}. Plain text or a list gives false;
    // the check for an object comes first because value() throws on anything else.
    return ParseJson(failure, answer) && answer.is_object() && answer.value("code", Json()) == "token_not_valid";
}

// Returns false if the answer is not an object at all.
bool Read(const std::string& answer, ZelvaneCloudSavePlayerData& account) {
    Json tree;
    if (!ParseJson(answer, tree) || !tree.is_object()) return false;
    ReadAnswer(tree, account);
    return true;
}

}  // namespace

void ZelvaneCloudSavePlayerData::Credentials::Describe(Fields& field) {
    field("access", access);
    field("refresh", refresh);
}
void ZelvaneCloudSavePlayerData::LoginInfo::Describe(Fields& field) {
    field("username", username);
    field("password", password);
}
// These names are the members of the server's JSON, so they must follow its format and not the
// names of the fields here.
void ZelvaneCloudSavePlayerData::Describe(Fields& field) {
    field("id", id);
    field("credentials", credentials);
    field("login_info", loginInfo);
    field("auth_data", authData);
    field("save_data", saveData);
}

// A request, and the calls that wait for its answer.
struct ZelvaneCloudSaveImplementationController::Exchange {
    Exchange(HTTPRequestType type, std::string path, Delegate<const std::string&> onSuccess, Delegate<> onFailure)
        : request{.requestType = type, .url = std::move(path), .headers = {{"Content-type", "application/json"}}},
          onSuccess(std::move(onSuccess)),
          onFailure(std::move(onFailure)) {}

    // Its url is only the path, such as "7/update/", until Send puts the server's address in front
    // of a copy.
    HTTPRequest request;
    Delegate<const std::string&> onSuccess;
    Delegate<> onFailure;
    // Stops a request from renewing the token again, so a server that keeps refusing cannot cause
    // an endless loop.
    bool isRepeated = false;
};

// --- The account

void ZelvaneCloudSaveImplementationController::Authenticate(Delegate<bool> onDone) {
    // Then the delegate is called before this method returns, so callers must be ready for that.
    if (isSignedIn) return onDone(true);
    const std::string username = Secrets().GetSecret(UsernameKey), password = Secrets().GetSecret(PasswordKey);
    // Without a complete login the device signs up with its id. TakeAccount stores the login that
    // comes back, so the next call signs in with it.
    const bool hasLogin = !username.empty() && !password.empty();  // the server would always refuse half of one
    const auto take = [this, onDone](const std::string& answer) {
        ZelvaneCloudSavePlayerData account;
        isSignedIn = TakeAccount(answer, account);
        onDone(isSignedIn);
    };
    Exchange exchange(HTTPRequestType::POST, hasLogin ? "signin/" : "signup/", {*this, take},
                      {*this, [onDone] { onDone(false); }});
    // The request calls the username "zelvane_id", while the answer has it as "username" in
    // "login_info".
    exchange.request.body = hasLogin ? JsonText({{"password", password}, {"zelvane_id", username}})
                                     : JsonText({{"device_id", ServiceLocator::Find<Device>().Id()}});
    Send(std::move(exchange));
}

// An answer that is not an account, such as a hotel's login page, leaves the stored account as it is.
bool ZelvaneCloudSaveImplementationController::TakeAccount(const std::string& answer,
                                                           ZelvaneCloudSavePlayerData& account) {
    const bool isRead = Read(answer, account);
    // References into the account, so a password filled in below is seen by the check after it and
    // by the caller. It is filled in only for the same username; otherwise the old password would
    // be stored with another account.
    auto& [username, password] = account.loginInfo;
    // Some servers do not repeat the password that they were given.
    if (password.empty() && username == Secrets().GetSecret(UsernameKey)) password = Secrets().GetSecret(PasswordKey);
    // All checks come before the first write, so the stored login is either replaced as a whole or
    // not touched.
    if (!isRead || account.id <= 0 || username.empty() || password.empty()) {
        LogError("Cloud Save | The server's answer is no account");
        return false;
    }
    playerId.Set(account.id);
    const auto& [access, refresh] = account.credentials;
    Secrets().SetSecrets(
        {{UsernameKey, username}, {PasswordKey, password}, {AccessKey, access}, {RefreshKey, refresh}});
    return true;
}

// Keeps the login twice: in the returned delegate, which undoes a change while the game runs, and
// under the former keys, where ReturnToAccountOf finds it after a restart. The delegate holds
// copies, so later writes to the store do not affect it.
Delegate<> ZelvaneCloudSaveImplementationController::RememberAccount() {
    std::map<std::string, std::string> secrets, kept;
    for (const char* key : LoginKeys) kept[FormerKey(key)] = secrets[key] = Secrets().GetSecret(key);
    Secrets().SetSecrets(kept);
    const auto bringBack = [secrets, id = playerId.Get()] {
        Secrets().SetSecrets(secrets);
        playerId.Set(id);
    };
    return {*this, bringBack};
}

// Settles which login belongs to the game on this device. If the stored id is 12 and the game
// belongs to player 7, the former login is brought back; if the game belongs to 12, the current
// login stays. The former copy is erased in both cases.
void ZelvaneCloudSaveImplementationController::ReturnToAccountOf(const std::string& gamesPlayerId) {
    // Once signed in, the login is no longer exchanged. An empty former password means that no
    // login was set aside.
    if (isSignedIn || Secrets().GetSecret(FormerKey(PasswordKey)).empty()) return;
    std::map<std::string, std::string> secrets;
    for (const char* key : LoginKeys) {
        if (GetPlayerId() != gamesPlayerId) secrets[key] = Secrets().GetSecret(FormerKey(key));
        secrets[FormerKey(key)] = "";
    }
    Secrets().SetSecrets(secrets);
}

std::string ZelvaneCloudSaveImplementationController::GetPlayerId() const { return fmt::to_string(playerId.Get()); }
// The account's password is also the key with which its saves can be restored.
std::string ZelvaneCloudSaveImplementationController::GetSavedAuthorizationKey() const {
    return Secrets().GetSecret(PasswordKey);
}

// --- Saves

void ZelvaneCloudSaveImplementationController::Save(std::string_view fileName, const std::string& text,
                                                    Delegate<CloudSaveRequestStatus> onDone) {
    // Any name other than that of the main save goes to "auth_data". Only this one member is sent.
    const char* member = fileName == MAIN_SAVE_FILE_NAME ? "save_data" : "auth_data";
    Exchange exchange(HTTPRequestType::POST, GetPlayerId() + "/update/",
                      {*this, [onDone](const std::string&) { onDone(CloudSaveRequestStatus::Successful); }},
                      {*this, [onDone] { onDone(CloudSaveRequestStatus::InternalError); }});
    exchange.request.body = JsonText({{member, text}});
    SendWithToken(std::move(exchange));
}

// Success also makes the account of that key the account of this device, as TakeAccount stores its
// login. A caller who may want to go back must call RememberAccount first.
void ZelvaneCloudSaveImplementationController::LoadWithInputAuthorizationKey(const std::string& key,
                                                                             std::string_view fileName,
                                                                             OnLoaded onDone) {
    // The file name is compared now, as the view may point to text that is gone when the answer
    // arrives.
    const auto take = [this, onDone, isProgress = fileName == MAIN_SAVE_FILE_NAME](const std::string& answer) {
        ZelvaneCloudSavePlayerData account;
        if (!TakeAccount(answer, account)) return onDone(CloudSaveRequestStatus::InternalError, "");
        onDone(CloudSaveRequestStatus::Successful, isProgress ? account.saveData : account.authData);
    };
    Exchange exchange(HTTPRequestType::GET, "restore/", {*this, take},
                      {*this, [onDone] { onDone(CloudSaveRequestStatus::InternalError, ""); }});
    // The code is shown in capitals, but the player may type it in small letters.
    exchange.request.parameters["key"] = Uppered(key);
    SendWithToken(std::move(exchange));
}

void ZelvaneCloudSaveImplementationController::SendPlayerEmail(const std::string& email, Delegate<> onSuccess,
                                                               Delegate<> onFailed) {
    SendWithToken({HTTPRequestType::GET,
                   "restore/email/?" + UrlEncoded(email),
                   {*this, [onSuccess](const std::string&) { onSuccess(); }},
                   std::move(onFailed)});
}

// --- Requests

void ZelvaneCloudSaveImplementationController::Send(Exchange exchange) {
    if (playerApi.empty() || !ServiceLocator::Find<Device>().IsOnline()) {
        LogInfo(fmt::format("Cloud Save | {}", NotSent));
        // Offline, the failure is reported before this method returns, and nothing is sent or
        // tried again later.
        return exchange.onFailure();
    }
    // The address is added to a copy. The exchange keeps the bare path, so a repeated request does
    // not get the address twice.
    HTTPRequest request = exchange.request;
    request.url = playerApi + request.url;
    // Cleared for every request that is really sent, and set again only by a timeout.
    isOutOfReach = false;
    // Holds its own copy of the exchange, as the answer comes after this call has ended.
    const auto fail = [this, exchange](const std::string& failure) {
        isOutOfReach = ServiceLocator::Find<ServerConnection>().IsTimeOut(failure);
        if (!exchange.isRepeated && SaysTokenExpired(failure))
            RenewToken(exchange);
        else
            exchange.onFailure();
    };
    ServiceLocator::Find<ServerConnection>().Request(request, exchange.onSuccess, {*this, fail});
}

void ZelvaneCloudSaveImplementationController::SendWithToken(Exchange exchange) {
    // Read from the store at each sending, so a repeated request carries the renewed token in
    // place of the expired one.
    exchange.request.headers["Authorization"] = "Bearer " + Secrets().GetSecret(AccessKey);
    Send(std::move(exchange));
}

// Renews the token, once for each request. If the server does not renew it, the device signs in again.
void ZelvaneCloudSaveImplementationController::RenewToken(const Exchange& exchange) {
    const auto repeat = [this, exchange] {
        Exchange again = exchange;
        again.isRepeated = true;
        SendWithToken(std::move(again));
    };
    const auto signIn = [this, repeat, exchange] {
        // Otherwise Authenticate would report success at once, without asking the server.
        isSignedIn = false;
        Authenticate({*this, [repeat, exchange](bool isDone) { isDone ? repeat() : exchange.onFailure(); }});
    };
    const auto take = [repeat, signIn](const std::string& answer) {
        ZelvaneCloudSavePlayerData renewed;
        // An answer without an access token is treated like a refusal, and signing in is tried
        // next.
        if (!Read(answer, renewed) || renewed.credentials.access.empty()) return signIn();
        // Must come before the repetition, which reads the token from the store.
        Remember(renewed.credentials);
        repeat();
    };
    Exchange renewal(HTTPRequestType::POST, "token/refresh/", {*this, take}, {*this, signIn});
    renewal.request.body = JsonText({{"refresh", Secrets().GetSecret(RefreshKey)}});
    // The renewal can itself be refused with an expired token. Marked as repeated, it then goes on
    // to signing in and does not start another renewal.
    renewal.isRepeated = true;
    // Sent without the access token, as the refresh token in the body takes its place.
    Send(std::move(renewal));
}
