#pragma once

#include "analytics/AnalyticsManager.h"

// Notes what the game tells those who measure it, by its id; only what begins so.
struct HeardFacts : IAnalyticsProvider {
    HeardFacts(std::vector<std::string>& heard, std::string_view beginning) : heard(heard), beginning(beginning) {}
    void SendAnalytics(const AnalyticsDataBase& event) override {
        for (const DesignEvent& fact : event.DesignEvents())
            if (fact.id.starts_with(beginning)) heard.push_back(fact.id);
    }

    std::vector<std::string>& heard;
    const std::string beginning;
};
