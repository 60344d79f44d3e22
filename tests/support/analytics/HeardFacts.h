#pragma once

#include "analytics/AnalyticsManager.h"

// An analytics provider that records the ids of the events it is sent, if they start with `beginning`.
struct HeardFacts : IAnalyticsProvider {
    HeardFacts(std::vector<std::string>& heard, std::string_view beginning) : heard(heard), beginning(beginning) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        for (const DesignEvent& fact : event.DesignEvents())
            if (fact.id.starts_with(beginning)) heard.push_back(fact.id);
    }

    std::vector<std::string>& heard;
    const std::string beginning;
};
