#include "liveops/core/BrisquelLiveOpsServerCommunicationPortV2.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/ValueType.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "runtime/device/Device.h"
#include "server/AnswerReading.h"
#include "server/client/BrisquelServerCommunicationService.h"

namespace {

enum class JoinStatus { NotJoined = 0, Joined = 1 };

// A server may leave out a key whose value is 0.
template <class T>
T ReadEnum(const Json& entry, const char* key) {
    T value{};
    const JsonResult result = ReadAnswer(entry.value(key, Json()), value);
    if (!result) throw std::runtime_error(result.Text());
    return value;
}

// The values that every event has. The first name is the one in the event's data, the second one the server's.
constexpr std::pair<const char*, const char*> CommonKeys[] = {{"id", "event_uuid"},
                                                              {"eventRepetitionUuId", "repetition_uuid"},
                                                              {"name", "name"},
                                                              {"clientEventType", "client_event_type"},
                                                              {"joinTime", "join_time"},
                                                              {"preActiveStartTime", "preactive_start_time"},
                                                              {"startTime", "start_time"},
                                                              {"endTime", "end_time"},
                                                              {"configVersion", "config_version"}};

std::unique_ptr<BrisquelEventMetaData> ReadEvent(const Json& entry) {
    Json common = Json::object();
    for (const auto& [key, serverKey] : CommonKeys)
        if (const auto value = entry.find(serverKey); value != entry.end()) common[key] = *value;
    std::string type;
    try {
        type = entry.at("client_event_type");
        Json data = entry.at("metadata");
        if (data.is_string() && !ParseJson(data.get<std::string>(), data))
            throw std::runtime_error("its metadata are not valid JSON");
        if (!data.is_object()) throw std::runtime_error("its metadata are not an object");
        EventMetaDataReader::TryUpdateMetaDataJson(type, data);
        EventMetaDataReader::AddKeys(data, common);
        return EventMetaDataReader::ReadOrThrow(type, data);
    } catch (const std::exception& reason) {
        LogError(fmt::format("[New LiveOps] Couldn't parse event type {}\n{}", type, reason.what()));
        return EventMetaDataReader::StandInFor(common);
    }
}

EventLifeTimesMetaData ReadLifeTimes(const Json& events) {
    EventLifeTimesMetaData lifeTimes;
    for (const Json& entry : events) {
        const bool isJoined = ReadEnum<JoinStatus>(entry, "join_status") == JoinStatus::Joined;
        std::unique_ptr<BrisquelEventMetaData> event = ReadEvent(entry);
        event->stage = ReadEnum<EventLifeTimeStage>(entry, "life_time_stage");
        (isJoined ? lifeTimes.joined : lifeTimes.availableToJoin).push_back(std::move(event));
    }
    return lifeTimes;
}

BrisquelJWTRequestHandler& Handler() {
    return ServiceLocator::Find<BrisquelServerCommunicationService>().ServerRequestHandler();
}

struct JoinUserEventsRequestBody {
    std::vector<std::string> eventsId;
    void Describe(Fields& field) { field("repetition_uuid", eventsId); }
};

struct ClaimEventRequestBody {
    std::string eventId;
    void Describe(Fields& field) { field("repetition_uuid", eventId); }
};

}  // namespace

std::string BrisquelLiveOpsServerCommunicationPortV2::PathOf(std::string_view operation) {
    return fmt::format("{}?client_version={}", operation, ServiceLocator::Find<Device>().VersionCode());
}

// An answer without a list of events counts as no answer, or everything known about the events would be deleted.
void BrisquelLiveOpsServerCommunicationPortV2::AskForLifeTimes(const HttpRequest<void>& request,
                                                               Delegate<LifeTimes> onAnswer) {
    const auto read = [onAnswer](const HttpResponse<>& response) {
        if (response.IsShowingFailure()) return onAnswer({});
        LifeTimes lifeTimes;
        try {
            Json answer;
            if (!ParseJson(response.rawBody, answer)) throw std::runtime_error("the answer is not valid JSON");
            if (!answer.at("events").is_array()) throw std::runtime_error("\"events\" is not a list");
            lifeTimes = ReadLifeTimes(answer.at("events"));
        } catch (const std::exception& reason) {
            LogError(fmt::format("[New LiveOps] The events cannot be read: {}", reason.what()));
        }
        onAnswer(std::move(lifeTimes));
    };
    Handler().Send(request, {*this, read});
}

void BrisquelLiveOpsServerCommunicationPortV2::RequestEventStages(Delegate<LifeTimes> onAnswer) {
    AskForLifeTimes(HttpRequest<>(PathOf("event/")), std::move(onAnswer));
}

void BrisquelLiveOpsServerCommunicationPortV2::JoinEvents(const LiveEvents& events, Delegate<LifeTimes> onAnswer) {
    JoinUserEventsRequestBody body;
    for (const auto& event : events) body.eventsId.push_back(event->eventRepetitionUuId);
    AskForLifeTimes(HttpRequest(PathOf("event/join/"), "POST", body), std::move(onAnswer));
}

void BrisquelLiveOpsServerCommunicationPortV2::InformEventClaimed(const BrisquelEventMetaData& event,
                                                                  Delegate<bool> onDone) {
    if (!event.HasEnded()) return onDone(false);
    Handler().Send(
        HttpRequest(PathOf("event/leaderboard/claim/"), "POST", ClaimEventRequestBody{event.eventRepetitionUuId}),
        {*this, [onDone](const HttpResponse<>& response) { onDone(response.IsShowingSuccess()); }});
}

void BrisquelLiveOpsServerCommunicationPortV2::InformEventClosed(const BrisquelEventMetaData& event,
                                                                 Delegate<bool> onDone) {
    InformEventClaimed(event, std::move(onDone));
}
