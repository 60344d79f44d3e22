#include "server/client/BrisquelJWTRequestHandler.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <utility>

#include "foundation/base/PersistentTypes.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "server/IUserProfile.h"
#include "server/client/LocalStorage.h"

namespace {

// The player's id with which he last asked to be signed in. A restored save brings him another one.
const PersistentString signedInAs("BRISQUEL_JWT_SIGNED_IN_AS");
std::string PlayerId() { return ServiceLocator::Find<IUserProfile>().GlobalUserId(); }

struct SignupRequestBody {
    std::string deviceId = PlayerId();
    int clientVersion = ServiceLocator::Find<Device>().VersionCode();

    void Describe(Fields& field) {
        field("device_id", deviceId);
        field("client_version", clientVersion);
    }
};

struct SigninRequestBody {
    SigninInfo login;
    SignupRequestBody device = {};

    void Describe(Fields& field) {
        field("zelvane_id", login.username);
        field("password", login.password);
        device.Describe(field);
    }
};

struct CredentialsData {
    std::optional<std::string> access;
    std::optional<std::string> refresh;

    void Describe(Fields& field) {
        field("access", access);
        field("refresh", refresh);
    }
};

// Of both: only who signs up is given a login.
struct SigninResponseBody {
    CredentialsData credentials;
    SigninInfo login;

    void Describe(Fields& field) {
        field("credentials", credentials);
        field("login_info", login);
    }
};

// {"detail": text} is what the server says, {"Message": text} what this device does.
std::string MessageIn(const std::string& rawBody) {
    Json error;
    if (!ParseJson(rawBody, error) || !error.is_object()) return rawBody;
    std::string message;
    for (const auto& [key, value] : error.items())
        if (value.is_string() && (key == "detail" || key == "Message")) message = value;
    return message;
}

}  // namespace

BrisquelJWTFailureResponse::BrisquelJWTFailureResponse(HttpResponse<> response)
    : HttpResponse<>(std::move(response)), message(MessageIn(rawBody)) {}

// Until the game is started anew, what it asks for is still the former player's, whose points another one must not get;
// and what the server says to one player changes nothing in the game of another. Both count as lost.
void BrisquelJWTRequestHandler::Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
    const auto lose = [onAnswer] {
        HttpResponse<> lost(408, "Another player's game was restored");
        lost.isFromServer = false;
        onAnswer(lost);
    };
    if (IsAnotherRestored()) return ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, lose});
    const auto tell = [this, onAnswer, lose](const HttpResponse<>& response) {
        IsAnotherRestored() ? lose() : onAnswer(response);
    };
    for (const Ref<AnswerScript>& script : scripts)
        if (script && script->TryAnswer(request, {*this, tell})) return;
    JWTRequestHandler::Send(request, {*this, tell});
}

bool BrisquelJWTRequestHandler::IsAnotherRestored() {
    constexpr std::string_view Nobody = "0";
    if (player.empty() || player == Nobody) player = PlayerId();
    return player != PlayerId();
}

void BrisquelJWTRequestHandler::RefreshCredentials(Delegate<> onSuccess, Delegate<> onFailure) {
    TryGetNewCredentials({*this, [onSuccess, onFailure](const Acquired& acquired) {
                              acquired.credentials ? onSuccess() : onFailure();
                          }});
}

void BrisquelJWTRequestHandler::TryGetCredentials(Delegate<const Acquired&> onDone) {
    const auto stored = LocalStorage::LoadCredentials();
    if (!stored) return TryGetNewCredentials(std::move(onDone));
    const std::string id = signedInAs.Get();
    if (id.empty() || id == PlayerId()) return onDone({.credentials = stored});
    // The server may know him by his id, so it has to hear of it. Until it has answered, the former ones would give
    // what he does to the player before him; if it refuses, they are better than none.
    TryGetNewCredentials({*this, [stored, onDone](const Acquired& acquired) {
                              const bool isRefused = !acquired.credentials && signedInAs.Get() == PlayerId();
                              onDone(isRefused ? Acquired{.credentials = stored} : acquired);
                          }});
}

// Others may have taken their place while they were renewed, or the account was deleted.
void BrisquelJWTRequestHandler::SaveCredentials(const JWTCredentials& credentials) {
    const auto stored = LocalStorage::LoadCredentials();
    if (stored && stored->refreshKey == credentials.refreshKey) LocalStorage::SaveCredentials(credentials);
}

// With those of the restored player, what is still under way for the former one would be his.
void BrisquelJWTRequestHandler::TryGetNewCredentials(Delegate<const Acquired&> onDone) {
    if (IsAnotherRestored()) return onDone({});
    waiting.push_back(std::move(onDone));
    if (waiting.size() > 1) return;
    const SigninInfo login = LocalStorage::LoadSigninInfo();
    const Delegate<const HttpResponse<>&> onAnswer(
        *this, [this, id = PlayerId()](const HttpResponse<>& response) { OnSignedIn(id, response); });
    if (login.IsComplete())
        SendPlain(HttpRequest("player/signin/", "POST", SigninRequestBody{login}), onAnswer);
    else
        SendPlain(HttpRequest("player/signup/", "POST", SignupRequestBody()), onAnswer);
}

void BrisquelJWTRequestHandler::OnSignedIn(const std::string& id, const HttpResponse<>& response) {
    Acquired acquired;
    acquired.isRefused = response.isFromServer && (response.statusCode == 401 || response.statusCode == 403);
    const HttpResponse<SigninResponseBody> read(response);
    if (const auto answer = read.ParsedBody()) {
        if (answer->login.IsComplete()) LocalStorage::SaveSigninInfo(answer->login);
        if (const auto& [access, refresh] = answer->credentials; access && refresh) {
            acquired.credentials = {*access, *refresh};
            LocalStorage::SaveCredentials(*acquired.credentials);
        }
    }
    // A refusal stands until the next start: it would come before each request. A server that is only busy may agree
    // later.
    constexpr int TooManyRequests = 429;
    const bool isRefused = response.IsRefusal() && response.statusCode != TooManyRequests;
    if (acquired.credentials || isRefused) signedInAs.Set(id);
    for (const auto& onDone : std::exchange(waiting, {})) onDone(acquired);
}
