#include "foundation/base/DebugPro.h"

#include <fmt/format.h>
#include <unordered_map>

#include "foundation/base/BrisquelLogsActivenessConfig.h"
#include "kit/Log.h"
#include "kit/Type.h"

const Named<LogTag> namedLogTag("Zoror3.Utility.BrisquelLogging.LogTag");
const Named<ScenarioLogTag, LogTag> namedScenarioLogTag("Zoror3.Utility.BrisquelLogging.ScenarioLogTag");
const Named<ServerLogTag, LogTag> namedServerLogTag("Zoror3.Utility.BrisquelLogging.ServerLogTag");

namespace {

std::unordered_map<const Type*, LogTagConfig>& ConfiguredTags() {
    static std::unordered_map<const Type*, LogTagConfig> tags;
    return tags;
}

LogLevel PlatformLevel(LogType type) {
    switch (type) {
        case LogType::InfoLog:
            return LogLevel::Info;
        case LogType::WarningLog:
            return LogLevel::Warning;
        default:
            return LogLevel::Error;
    }
}

}  // namespace

void DebugPro::Setup(BrisquelLogsActivenessConfig& config) {
    config.UpdateConfig();
    ConfiguredTags().clear();
    for (const LogTagConfig& entry : config.logTagsConfigs)
        if (!ConfiguredTags().emplace(Types::All().Find(entry.type), entry).second)
            ::LogError(fmt::format("The log tag {} is configured twice; its first entry holds.", entry.type));
}

void DebugPro::Log(const Type& tag, LogType type, std::string_view message) {
    auto configured = ConfiguredTags().find(&tag);
    if (configured == ConfiguredTags().end()) {
        ::LogWarning(
            fmt::format("LogTag Of Type {} is not added to logs config, and it doesn't exist, returning raw message",
                        tag.FullName()));
        Log(type, message);
    } else if (configured->second.ShouldSend(type)) {
        Log(type, fmt::format("{} | {}", configured->second.logTitle, message));
    }
}

void DebugPro::Log(LogType type, std::string_view message) { PlatformLog(PlatformLevel(type), message); }
