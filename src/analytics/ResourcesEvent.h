/*
 * Describes one balance change as an unsigned amount plus a direction, together with the currency
 * and the place.
 */
#pragma once

#include <cmath>

#include "analytics/AnalyticsDataBase.h"

enum class SinkSourceType { Sink = 0, Source = 1 };

// One of the player's balances changed, and where in the game that was.
struct AnalyticsData_ResourcesEvent : AnalyticsDataBase {
    // A change of -50 gives the amount 50 and Sink; a change of 0 counts as Sink too.
    AnalyticsData_ResourcesEvent(std::string itemType, std::string itemId, std::string_view currency, float change)
        : resourceCurrencyType(currency),
          itemType(std::move(itemType)),
          itemId(std::move(itemId)),
          amount(std::abs(change)),
          sinkSourceType(change > 0 ? SinkSourceType::Source : SinkSourceType::Sink) {}

    const std::string resourceCurrencyType;
    const std::string itemType;
    const std::string itemId;
    const float amount;
    const SinkSourceType sinkSourceType;
};
