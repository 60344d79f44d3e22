/*
 * Turns the JSON of a live event into a record of the type that is named with it. ReadOrThrow
 * makes an empty record, fills it and limits its times, while Read falls back to StandInFor when
 * that throws. TryUpdateMetaDataJson and AddKeys change the JSON itself, so they matter only to a
 * record that is read afterwards.
 */
#include "liveops/core/EventMetaDataReader.h"

#include <algorithm>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "foundation/base/JsonExtraUtilities.h"
#include "kit/Json.h"
#include "kit/ValueType.h"
#include "liveops/core/EmptyEvent.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "runtime/device/Device.h"
#include "server/AnswerReading.h"
#include "server/ServerConfigManager.h"

namespace {

struct EventMetaDataCohortConfig {
    std::string eventMetaDataTypeName;
    std::string eventMetaDataJson;
    int minBundleVersion = 0;
    int maxBundleVersion = 0;

    // Both bounds count: with 120 and 130, version 130 matches and 131 does not. Without the check
    // for null, a type unknown to this game would match each entry whose name is unknown, too.
    bool IsFor(const Type* type, int version) const {
        return type && Types::All().Find(eventMetaDataTypeName) == type && minBundleVersion <= version &&
               version <= maxBundleVersion;
    }
    void Describe(Fields& field) {
        field("eventMetaDataTypeName", eventMetaDataTypeName);
        field("eventMetaDataJson", eventMetaDataJson);
        field("minBundleVersion", minBundleVersion);
        field("maxBundleVersion", maxBundleVersion);
    }
};

struct LiveOpsEventMetaDataCohortConfig {
    std::vector<EventMetaDataCohortConfig> eventMetaDataCohortConfigs;

    void Describe(Fields& field) { field("eventMetaDataCohortConfigs", eventMetaDataCohortConfigs); }
};

// Sums with times far beyond the calendar would overflow.
void KeepWithinCalendar(BrisquelEventMetaData& event) {
    for (std::int64_t* time : {&event.joinTime, &event.preActiveStartTime, &event.startTime, &event.endTime})
        *time = DateTime::FromUnixSeconds(*time).UnixSeconds();
}

}  // namespace

std::unique_ptr<BrisquelEventMetaData> EventMetaDataReader::Make(std::string_view typeName) {
    const Type* type = Types::All().Find(typeName);
    // The name comes from outside and may belong to a registered type that is no event, so the
    // base is checked before anything is made.
    return type && type->IsA(TypeOf<BrisquelEventMetaData>()) ? type->Make<BrisquelEventMetaData>() : nullptr;
}

std::unique_ptr<BrisquelEventMetaData> EventMetaDataReader::ReadOrThrow(std::string_view typeName, const Json& data) {
    if (!data.is_object()) throw std::runtime_error("its data are not an object");
    std::unique_ptr<BrisquelEventMetaData> event = Make(typeName);
    if (!event) throw std::runtime_error("this game has no such event");
    if (const JsonResult result = ReadAnswer(data, *event); !result) throw std::runtime_error(result.Text());
    KeepWithinCalendar(*event);
    return event;
}

std::unique_ptr<BrisquelEventMetaData> EventMetaDataReader::Read(std::string_view typeName, const Json& data) {
    try {
        return ReadOrThrow(typeName, data);
    } catch (const std::exception& reason) {
        DebugPro::LogException<LiveOpsLogTag>(fmt::format("Couldn't parse event type {}\n{}", typeName, reason.what()));
        return StandInFor(data);
    }
}

std::unique_ptr<BrisquelEventMetaData> EventMetaDataReader::StandInFor(const Json& data) {
    auto empty = std::make_unique<EmptyEventMetaData>();
    // The data may carry the root type of the real event and overwrite this one, so it is saved
    // here and put back after reading.
    const std::string rootType = empty->eventRootType;
    if (data.is_object()) ReadAnswer(data, static_cast<BrisquelEventMetaData&>(*empty));
    KeepWithinCalendar(*empty);
    empty->eventRootType = rootType;
    empty->generallyJoinable = false;
    empty->assetReferences.clear();
    return empty;
}

void EventMetaDataReader::TryUpdateMetaDataJson(std::string_view typeName, Json& data) {
    const auto cohort = ServerConfig::CohortBlock<LiveOpsEventMetaDataCohortConfig>("liveOpsEventMetaDataCohortConfig");
    if (!cohort) return;
    const Type* type = Types::All().Find(typeName);
    const int version = ServiceLocator::Find<Device>().VersionCode();
    const auto& all = cohort->eventMetaDataCohortConfigs;
    // The first match wins, so the order of the entries decides where version ranges overlap.
    const auto found = std::ranges::find_if(all, [&](const auto& config) { return config.IsFor(type, version); });
    if (found == all.end()) return;
    Json changes;
    if (const JsonResult result = ParseJson(found->eventMetaDataJson, changes); !result || !changes.is_object())
        throw std::runtime_error("the values for the player's cohort cannot be read: " + result.Text());
    JsonExtraUtilities::OverrideJsonWith(data, changes);
}

void EventMetaDataReader::AddKeys(Json& data, const Json& more) {
    for (const auto& [key, value] : more.items()) {
        // Keys are checked and added one by one, so `data` may already hold some of the new keys
        // when this throws.
        if (data.contains(key)) throw std::runtime_error(fmt::format("key \"{}\" is there twice", key));
        data[key] = value;
    }
}
