#pragma once

#include <string_view>
#include <utility>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/PersistentTypes.h"

// Sends an analytics event once for each live event, not after each start of the game.
template <std::derived_from<AnalyticsDataBase> Event>
void SendOnce(std::string_view sentKey, Event event) {
    const PersistentBool isSent(sentKey);
    if (isSent.Get()) return;
    AnalyticsManager::SendEvent(std::move(event));
    isSent.Set(true);
}
