#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <utility>

#include "analytics/AnalyticsDataBase.h"
#include "foundation/base/DebugPro.h"
#include "kit/Question.h"

struct AnalyticsLogTag : LogTag {};

// One of the services that measure the game.
class IAnalyticsProvider {
  public:
    virtual ~IAnalyticsProvider() = default;
    virtual void SendAnalytics(const AnalyticsDataBase& event) = 0;  // it may well ignore this kind
};

// Takes every event of the game, from anywhere:
//
//     AnalyticsManager::SendEvent(AnalyticsData_LevelInfo_Open());
//
// Until it is initialized it keeps them, then all providers hear them in their order.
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

    // Names all events of one go at a level; the time at which it began.
    static void SetMatchId(std::int64_t value);
    static std::int64_t MatchId();  // 0 before the first
    // How many moves the running level has left.
    static void SetMoveCount(Question<int> value);
    static int MoveCount();

  private:
    static void Send(std::unique_ptr<const AnalyticsDataBase> event);
    static void Deliver(const AnalyticsDataBase& event);
};
