#include "liveops/core/BrisquelLiveOpsServerCommunicationPort.h"

#include <nlohmann/json.hpp>

#include "foundation/base/Authored.h"
#include "foundation/base/StoreFunctionalityManager.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "liveops/core/LifeTimesReader.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "runtime/device/Device.h"
#include "server/IUserProfile.h"
#include "server/client/GameServerMessages.h"
#include "server/client/UrlEncoded.h"

namespace {

enum class ExecutionEnvironment { Production = 0, Sandbox = 1 };

struct LiveOpsServerSettings {
    ExecutionEnvironment environment = ExecutionEnvironment::Production;

    void Describe(Fields& field) { field("environment", environment); }
};
const Named<SettingsConfigurer<LiveOpsServerSettings>, AuthoredConfiguration> named(
    "BrisquelLiveOpsServerCommunicationPortConfigurer");

constexpr const char* AllStages = "userEventStages=TERMINATED,FINISHED,ACTIVE,PRE_ACTIVE";

std::string PlayerId() { return ServiceLocator::Find<IUserProfile>().GlobalUserId(); }

}  // namespace

// After any failure, `onDone` gets an empty answer.
void BrisquelLiveOpsServerCommunicationPort::Send(HTTPRequestType type, const std::string& operation, std::string body,
                                                  Delegate<const std::string&> onDone) {
    const bool isSandbox = Authored<LiveOpsServerSettings>().environment == ExecutionEnvironment::Sandbox;
    const HTTPRequest request{
        .requestType = type,
        .url = baseUrl + operation,
        .body = std::move(body),
        .headers = {{"env", isSandbox ? "sandbox" : "prod"},
                    {"gamePackageName", ServiceLocator::Find<Device>().AppId()},
                    {"marketName", std::string(ServiceLocator::Find<StoreFunctionalityManager>().StoreName())},
                    {"content-type", "application/json"}}};
    ServiceLocator::Find<ServerConnection>().Request(request, onDone,
                                                     {*this, [onDone](const std::string&) { onDone(""); }});
}

void BrisquelLiveOpsServerCommunicationPort::AskForLifeTimes(HTTPRequestType type, const std::string& operation,
                                                             std::string body, Delegate<LifeTimes> onAnswer) {
    const auto read = [onAnswer](const std::string& answer) {
        onAnswer(answer.empty() ? LifeTimes() : ReadLifeTimes(answer, ServiceLocator::Find<Device>().VersionCode()));
    };
    Send(type, operation + AllStages, std::move(body), {*this, read});
}

void BrisquelLiveOpsServerCommunicationPort::RequestEventStages(Delegate<LifeTimes> onAnswer) {
    AskForLifeTimes(HTTPRequestType::GET, "get-with-event-data?globalUniqueId=" + UrlEncoded(PlayerId()) + "&", "",
                    std::move(onAnswer));
}

void BrisquelLiveOpsServerCommunicationPort::JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) {
    Json joined = Json::array();
    for (const auto& event : events) joined.push_back({{"eventId", event->id}});
    AskForLifeTimes(HTTPRequestType::POST, "join?",
                    JsonText({{"globalUniqueId", PlayerId()}, {"userEventJoinData", joined}}), std::move(onAnswer));
}

void BrisquelLiveOpsServerCommunicationPort::SendClosing(const std::string& operation,
                                                         const BrisquelEventMetaData& event, Delegate<bool> onDone) {
    const auto read = [onDone](const std::string& answer) {
        Json data;
        const bool isOk = ReadOkAnswer(answer, data);
        if (!isOk && !answer.empty())
            DebugPro::LogException<LiveOpsLogTag>(" Exception in handling server response.\nResponse body is : " +
                                                  answer);
        onDone(isOk);
    };
    Send(HTTPRequestType::POST, operation,
         JsonText({{"eventId", event.id},
                   {"globalUniqueId", PlayerId()},
                   {"eventReputationUuId", event.eventRepetitionUuId}}),  // the server spells it like this
         {*this, read});
}

void BrisquelLiveOpsServerCommunicationPort::InformEventClaimed(const BrisquelEventMetaData& event,
                                                                Delegate<bool> onDone) {
    SendClosing("claim-and-close", event, std::move(onDone));
    LogEvent(LogType::InfoLog, event, "Trying to Inform Event Claim");
}

void BrisquelLiveOpsServerCommunicationPort::InformEventClosed(const BrisquelEventMetaData& event,
                                                               Delegate<bool> onDone) {
    SendClosing("close", event, std::move(onDone));
    LogEvent(LogType::InfoLog, event, "Trying to Inform Event Close");
}
