#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <utility>

#include "analytics/AnalyticsDataBase.h"
#include "foundation/base/DebugPro.h"
#include "kit/Question.h"

struct AnalyticsLogTag : LogTag {};

// A service that collects analytics events.
class IAnalyticsProvider {
  public:
    virtual ~IAnalyticsProvider() = default;
    virtual void SendAnalytics(const AnalyticsDataBase& event) = 0;  // it may ignore this kind of event
};

// Takes every analytics event, from anywhere in the game:
//
//     AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Open());
//
// Until it is initialized it keeps the events. Then each provider gets them in order.
class AnalyticsManager {
  public:
    AnalyticsManager() = delete;

    template <std::derived_from<AnalyticsDataBase> Event>
    static void SendEvent(Event event) {
        Send(std::make_unique<const Event>(std::move(event)));
    }

    static void RegisterAnalyticsProvider(std::unique_ptr<IAnalyticsProvider> provider);
    static void SetInitialized(Question<bool> isOnline);
    static void Clear();  // as before the start, without providers

    // The id of one attempt at a level, which all its events have in common: the time at which it began.
    static void SetMatchId(std::int64_t value);
    static std::int64_t MatchId();  // 0 before the first
    // How many moves the running level has left.
    static void SetMoveCount(Question<int> value);
    static int MoveCount();

  private:
    static void Send(std::unique_ptr<const AnalyticsDataBase> event);
    static void Deliver(const AnalyticsDataBase& event);
};
