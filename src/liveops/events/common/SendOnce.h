#pragma once

#include <string_view>
#include <utility>

#include "analytics/AnalyticsManager.h"
#include "foundation/base/PersistentTypes.h"

// Tells those who measure the game something that they are to hear once for each event, not after each start.
template <std::derived_from<AnalyticsDataBase> Event>
void SendOnce(std::string_view sentKey, Event event) {
    const PersistentBool isSent(sentKey);
    if (isSent.Get()) return;
    AnalyticsManager::SendEvent(std::move(event));
    isSent.Set(true);
}
