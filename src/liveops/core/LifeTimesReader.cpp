#include "liveops/core/LifeTimesReader.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "kit/Log.h"
#include "kit/Numbers.h"
#include "kit/Text.h"
#include "kit/TypeName.h"
#include "liveops/core/EventMetaDataReader.h"
#include "liveops/core/LiveOpsLogTag.h"
#include "server/client/GameServerMessages.h"

namespace {

struct NoDataForThisVersion : std::runtime_error {
    using std::runtime_error::runtime_error;
};

constexpr std::array<std::string_view, 4> StageNames = {"PRE_ACTIVE", "ACTIVE", "FINISHED", "TERMINATED"};

EventLifeTimeStage StageNamed(const std::string& name) {
    const auto found = std::ranges::find(StageNames, name);
    if (found == StageNames.end())
        throw std::runtime_error(fmt::format("Cant map server stage {} to any of the client stages.", name));
    return static_cast<EventLifeTimeStage>(found - StageNames.begin());
}

std::string TextOf(const Json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

// `range` names the first and the last version: "3-12".
bool IsInRange(std::string_view range, int version) {
    const std::vector<std::string> ends = Split(range, "-");
    const auto first = ends.size() > 1 ? ToNumber<int>(ends[0]) : std::nullopt;
    const auto last = first ? ToNumber<int>(ends[1]) : std::nullopt;
    if (!last)
        throw std::runtime_error(
            fmt::format("String version range '{}' can not be parsed properly. The format should "
                        "be like 'a-b' where 'a' and 'b' are both integers.",
                        range));
    return *first <= version && version <= *last;
}

class LifeTimesReader {
  public:
    LifeTimesReader(const Json& data, int clientVersion)
        : joined(data.at("userEventInfo").at("userEventData")),
          infos(data.at("eventInfos")),
          joinable(infos.at("JOINABLE")),
          clientVersion(clientVersion) {
        data.at("serverTime");  // throws if it is missing
        if (!joined.is_array() || !joinable.is_array())
            throw std::runtime_error("\"userEventData\" or \"JOINABLE\" is not a list");
    }

    EventLifeTimesMetaData Read() const {
        EventLifeTimesMetaData lifeTimes;
        for (const Json& entry : joined) {
            const std::string id = TextOf(entry.at("eventId"));
            const std::string stage = TextOf(entry.at("userEventStage"));
            const Json* info = InfoOf(id);
            if (!info) {
                LogInfo(
                    fmt::format("[LIVEOPS] [ServerCommunicationPort]: The event with id '{}' is in the "
                                "'userEventData' object but it's info can not be found in the 'eventInfos' object of "
                                "the response. Probably deleted from the database.\n{}",
                                id, NotCreated));
            } else if (auto event = ReadOrLog(entry, *info, NotCreated)) {
                event->stage = StageNamed(stage);
                lifeTimes.joined.push_back(std::move(event));
            }
        }
        for (const Json& info : joinable) {
            if (IsJoined(TextOf(info.at("id")))) continue;
            if (auto event = ReadOrLog(Json::object(), info, NotJoined)) {
                info.at("clientEventType");  // throws if it is missing
                lifeTimes.availableToJoin.push_back(std::move(event));
            }
        }
        return lifeTimes;
    }

  private:
    bool IsJoined(const std::string& id) const {
        return std::ranges::any_of(joined, [&id](const Json& entry) { return TextOf(entry.at("eventId")) == id; });
    }

    const Json* InfoOf(const std::string& id) const {
        for (const auto& [stage, events] : infos.items()) {
            if (std::ranges::find(StageNames, stage) == StageNames.end()) continue;
            for (const Json& info : events)
                if (TextOf(info.at("id")) == id) return &info;
        }
        return nullptr;
    }

    static constexpr std::string_view NotCreated = "This event will not be created (it will be ignored).";
    static constexpr std::string_view NotJoined = "This event will not be joined (it will be ignored).";

    std::unique_ptr<BrisquelEventMetaData> ReadOrLog(Json event, const Json& info, std::string_view consequence) const {
        try {
            EventMetaDataReader::AddKeys(event, info);
            EventMetaDataReader::AddKeys(event, DataForThisVersion(info));
            for (const char* key : {"versionMetaData", "repetitions"}) event.erase(key);
            event["id"] = TextOf(event.at("id"));
            const std::string type = TextOf(event.value("clientEventType", Json()));
            return ReadForCohort(type, std::move(event));
        } catch (const NoDataForThisVersion& reason) {
            LogWarning(fmt::format("[LIVEOPS] [ServerCommunicationPort]: {}.\n{}", reason.what(), consequence));
        } catch (const std::exception& reason) {
            LogError(fmt::format(
                "[LIVEOPS] [ServerCommunicationPort]: Exception of type {} thrown when {}.\n{}\n{}",
                TypeName(typeid(reason)),
                consequence == NotCreated ? "parsing EventMetaData" : "getting metadata for available event",
                reason.what(), consequence));
        }
        return nullptr;
    }

    // If the values for the player's cohort cannot be read, a stand-in lets him keep what he has in the event.
    static std::unique_ptr<BrisquelEventMetaData> ReadForCohort(const std::string& type, Json event) {
        try {
            EventMetaDataReader::TryUpdateMetaDataJson(type, event);
        } catch (const std::exception& reason) {
            DebugPro::LogException<LiveOpsLogTag>(fmt::format("Couldn't parse event type {}\n{}", type, reason.what()));
            return EventMetaDataReader::StandInFor(event);
        }
        return EventMetaDataReader::Read(type, event);
    }

    const Json& DataForThisVersion(const Json& info) const {
        const Json& versions = info.at("versionMetaData");
        std::string ranges;
        for (const auto& [range, data] : versions.items()) {
            if (IsInRange(range, clientVersion)) return data;
            ranges += range + ",";
        }
        throw NoDataForThisVersion(
            fmt::format("No metaData found for bundle version: {}. Defined ranges are: {}", clientVersion, ranges));
    }

    const Json& joined;
    const Json& infos;
    const Json& joinable;
    int clientVersion;
};

}  // namespace

EventLifeTimeCommunicationPort::LifeTimes ReadLifeTimes(std::string_view answer, int clientVersion) {
    try {
        Json data;
        if (!ReadOkAnswer(answer, data)) throw std::runtime_error(fmt::format("Response body is : {}", answer));
        return LifeTimesReader(data, clientVersion).Read();
    } catch (const std::exception& reason) {
        LogError(
            fmt::format("[LIVEOPS] [ServerCommunicationPort]: Exception of type {} thrown when parsing lifetimes.\n{}",
                        TypeName(typeid(reason)), reason.what()));
        return {};
    }
}
