#include "shell/FirebaseInitializationTask.h"

#include <fmt/format.h>

#include "foundation/base/DebugPro.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "runtime/device/Device.h"
#include "server/IUserProfile.h"
#include "server/ServerConfigManager.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace {

struct FirebaseLogTag : LogTag {};
const Named<FirebaseLogTag, LogTag> named("FirebaseLogTag");

constexpr float TASK_CONTINUE_DELAY = 5;  // seconds

void Log(std::string_view message) {
    DebugPro::LogInfo<FirebaseLogTag>(fmt::format("FirebaseInitializationTask | {}", message));
}
void LogFailure(std::string_view message) {
    DebugPro::LogError<FirebaseLogTag>(fmt::format("FirebaseInitializationTask | {}", message));
}

struct FirebaseSendTokenRequestBody {
    void Describe(Fields& field) {
        field("registration_id", registrationId);
        field("active", isActive);
        field("type", type);
    }
    std::string registrationId;
    bool isActive = true;
    std::string type = "android";
};

struct NoAnswer {
    void Describe(Fields&) {}
};

}  // namespace

// Running without push messages is normal, so the reasons are logged as plain information.
void FirebaseInitializationTask::InternalExecute(Delegate<> onComplete, Delegate<>) {
    Device& device = ServiceLocator::Find<Device>();
    Log("Initializing Firebase");
    if (!ServerConfig::Block<bool>("ShouldActivateFirebase")) {
        Log("Config is not active");
        return onComplete();
    }
    if (!device.HasPushMessages()) {
        Log("Device is NOT compatible with firebase");
        return onComplete();
    }
    ServiceLocator::Find<TimeScheduler>().Schedule(TASK_CONTINUE_DELAY, std::move(onComplete));
    device.StartPushMessages({
        .topic = fmt::format("/topics/{}", ServiceLocator::Find<StoreFunctionalityManager>().StoreName()),
        .player = ServiceLocator::Find<IUserProfile>().GlobalUserId(),
        .onToken = {*this, &FirebaseInitializationTask::SendToken},
        .onMessage = {*this, [](const PushMessage& news) { Log("Received a new message from: " + news.from); }},
        .onFailure = {*this, [](const std::string& why) { LogFailure("Firebase initialization failed: " + why); }},
    });
}

// The token identifies the device, so it is sent only to the game's server, and is never logged.
void FirebaseInitializationTask::SendToken(const std::string& token) {
    Log("Received Registration Token: ");
    Log("Sending Token: ");
    const BrisquelJWTRequest request("fcm/", "POST", FirebaseSendTokenRequestBody{.registrationId = token});
    const auto onFailure = [](const BrisquelJWTFailureResponse& failure) {
        LogFailure("Firebase Token Send Request FAILED: " + failure.message);
    };
    ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler().SendRequest<NoAnswer>(
        request, {*this, [](Ptr<const NoAnswer>) { Log("Firebase Token Send Request Succeed!"); }}, {*this, onFailure});
}
