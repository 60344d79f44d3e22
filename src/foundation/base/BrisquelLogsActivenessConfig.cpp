#include "foundation/base/BrisquelLogsActivenessConfig.h"

#include <algorithm>

#include "kit/ValueType.h"

void LogTagConfig::Describe(Fields& field) {
    field("type", type);
    field("logTitle", logTitle);
    field("shouldSendInfoLog", shouldSendInfoLog);
    field("shouldSendWarningLog", shouldSendWarningLog);
    field("shouldSendErrorLog", shouldSendErrorLog);
}

bool LogTagConfig::ShouldSend(LogType logType) const {
    switch (logType) {
        case LogType::InfoLog:
            return shouldSendInfoLog;
        case LogType::WarningLog:
            return shouldSendWarningLog;
        case LogType::ErrorLog:
            return shouldSendErrorLog;
        case LogType::ExceptionLog:
            return true;
    }
    return true;
}

void BrisquelLogsActivenessConfig::Describe(Fields& field) { field("logTagsConfigs", logTagsConfigs); }

void BrisquelLogsActivenessConfig::UpdateConfig() {
    const std::vector<const Type*> tags = Types::All().Of(TypeOf<LogTag>());
    std::erase_if(logTagsConfigs, [&](const LogTagConfig& entry) {
        return std::ranges::find(tags, Types::All().Find(entry.type)) == tags.end();
    });
    for (const Type* tag : tags)
        if (std::ranges::find(logTagsConfigs, tag->FullName(), &LogTagConfig::type) == logTagsConfigs.end())
            logTagsConfigs.push_back({.type = tag->FullName(), .logTitle = std::string(tag->ShortName())});
}
