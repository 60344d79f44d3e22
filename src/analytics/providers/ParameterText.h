#pragma once

#include "analytics/AnalyticsDataBase.h"

// An event's parameter as a text, or an empty one if the event does not have it.
inline std::string ParameterText(const AnalyticsDataBase& event, const std::string& key) {
    const auto found = event.AnalyticParam().find(key);
    return found == event.AnalyticParam().end() ? std::string() : ToText(found->second);
}
