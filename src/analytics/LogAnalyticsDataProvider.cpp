/*
 * Turns each event into one line of the log: its default activity name, then the ids of its design
 * events, then its parameters as key=value.
 */
#include "analytics/LogAnalyticsDataProvider.h"

#include <fmt/format.h>

#include "kit/Type.h"

// The name by which the configuration's list of providers can ask for this class.
const Named<LogAnalyticsDataProvider, IAnalyticsProvider> named("LogAnalyticsDataProvider");

void LogAnalyticsDataProvider::SendAnalytics(const AnalyticsDataBase& event) {
    std::string line = event.DefaultActivityName();
    for (const DesignEvent& design : event.DesignEvents()) line += " " + design.id;
    for (const auto& [key, value] : event.AnalyticParam())
        if (key != "detail")  // the store's token of a purchase must stay secret
            line += fmt::format(" {}={}", key, ToText(value));
    DebugPro::LogInfo<AnalyticsLogTag>(line);
}
