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

// The id with which the player last asked to be signed in. A restored save changes his id.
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

// The answer to both requests. Only a sign-up brings a login.
struct SigninResponseBody {
    CredentialsData credentials;
    SigninInfo login;

    void Describe(Fields& field) {
        field("credentials", credentials);
        field("login_info", login);
    }
};

// {"detail": text} comes from the server, {"Message": text} from this device.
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

// After another player's game was restored, this game still acts for the former player until it is restarted. What he
// earns must not go to the restored player, and an answer for one player must not change the other one's game. So
// requests and answers count as lost then.
void BrisquelJWTRequestHandler::Send(const HttpRequest<>& request, Delegate<const HttpResponse<>&> onAnswer) {
    const auto lose = [onAnswer] {
        HttpResponse<> lost(408, "Another player's game was restored");
        lost.isFromServer = false;
        onAnswer(lost);
    };
    if (IsAnotherPlayerRestored()) return ServiceLocator::Find<TimeScheduler>().Schedule(0, {*this, lose});
    const auto tell = [this, onAnswer, lose](const HttpResponse<>& response) {
        IsAnotherPlayerRestored() ? lose() : onAnswer(response);
    };
    for (const Ref<AnswerScript>& script : scripts)
        if (script && script->TryAnswer(request, {*this, tell})) return;
    JWTRequestHandler::Send(request, {*this, tell});
}

bool BrisquelJWTRequestHandler::IsAnotherPlayerRestored() {
    constexpr std::string_view Nobody = "0";
    if (playerOfThisRun.empty() || playerOfThisRun == Nobody) playerOfThisRun = PlayerId();
    return playerOfThisRun != PlayerId();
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
    // The player's id has changed. The server may know him by the new one, so he signs in with it first. Until the
    // server has answered, the stored credentials would credit the previous player with what he does. If the server
    // refuses, they are better than none, unless the previous player has come back meanwhile.
    TryGetNewCredentials({*this, [this, stored, onDone](const Acquired& acquired) {
                              const bool isRefused = !acquired.credentials && signedInAs.Get() == PlayerId();
                              const bool canUseStored = isRefused && !IsAnotherPlayerRestored();
                              onDone(canUseStored ? Acquired{.credentials = stored} : acquired);
                          }});
}

// While these were being renewed, others may have replaced them, or the account may have been deleted. Then these are
// not saved.
void BrisquelJWTRequestHandler::SaveCredentials(const JWTCredentials& credentials) {
    const auto stored = LocalStorage::LoadCredentials();
    if (stored && stored->refreshKey == credentials.refreshKey) LocalStorage::SaveCredentials(credentials);
}

// With the restored player's credentials, requests of the former player that are still under way would count for the
// restored one.
void BrisquelJWTRequestHandler::TryGetNewCredentials(Delegate<const Acquired&> onDone) {
    if (IsAnotherPlayerRestored()) return onDone({});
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
    const bool isOffline = response.statusCode == 503 && !response.isFromServer;
    if (response.IsShowingFailure() && !isOffline && !LocalStorage::LoadSigninInfo().IsComplete())
        LogError(fmt::format("BrisquelJWTRequestHandler | Signup Failed. Response: {}", response.statusCode));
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
    // A refusal counts until the next start, as otherwise the player would be refused again before each request. A
    // server that is only too busy may accept him later.
    if (acquired.credentials || response.IsRefusal()) signedInAs.Set(id);
    for (const auto& onDone : std::exchange(waiting, {})) onDone(acquired);
}
