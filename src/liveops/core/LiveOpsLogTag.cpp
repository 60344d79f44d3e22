#include "liveops/core/LiveOpsLogTag.h"

#include <fmt/format.h>

#include "kit/Json.h"
#include "kit/ValueType.h"
#include "liveops/core/BrisquelEventMetaData.h"

const Named<LiveOpsLogTag, LogTag> named("Zoror3.LiveOps.Foundation.LiveOpsLogTag");

void LogEvent(LogType type, const BrisquelEventMetaData& event, std::string_view message) {
    const auto text = [](std::int64_t seconds) { return DateTime::FromUnixSeconds(seconds).ToText(); };
    DebugPro::Log(TypeOf<LiveOpsLogTag>(), type,
                  fmt::format("{} | Name: {} | Version: {} | ActivateTime: {} | FinishTime: {} | JoinTime: {} | "
                              "Event Id: {} | '\n'MetaData: {} ",
                              message, event.name, event.configVersion, text(event.startTime), text(event.endTime),
                              text(event.joinTime), event.GetId(), ToJson(event, JsonLayout::Indented)));
}
