/*
 * Holds the one shared state of analytics and passes each event to the registered providers. Send
 * delivers an event at once or, before SetInitialized, puts it in a buffer, which SetInitialized
 * then empties through the same Deliver. A provider registered after that misses what was already
 * delivered.
 */
#include "analytics/AnalyticsManager.h"

#include <fmt/format.h>
#include <vector>

#include "kit/Type.h"

const Named<AnalyticsLogTag, LogTag> named("Zoror3.Utility.BrisquelLogging.AnalyticsLogTag");

namespace {

// A limit is needed, as nobody ever takes the events if analytics is switched off.
constexpr std::size_t MostBufferedEvents = 1000;

struct State {
    std::vector<std::unique_ptr<IAnalyticsProvider>> analyticsProviders;
    std::vector<std::unique_ptr<const AnalyticsDataBase>> bufferedEvents;
    bool isInitialized = false;
    Question<bool> isOnline;
    Question<int> moveCount;
    std::int64_t matchId = 0;
};

// The static is built at first use, so a global that sends an event from its constructor finds it
// ready.
State& TheState() {
    static State state;
    return state;
}

}  // namespace

void AnalyticsManager::RegisterAnalyticsProvider(std::unique_ptr<IAnalyticsProvider> provider) {
    DebugPro::LogInfo<AnalyticsLogTag>(fmt::format("Adding Analytic Provider {}", TypeOf(*provider).FullName()));
    TheState().analyticsProviders.push_back(std::move(provider));
}

void AnalyticsManager::SetInitialized(Question<bool> isOnline) {
    TheState().isOnline = std::move(isOnline);
    // The exchange returns the old flag: a second call replaces isOnline but stops here. As the
    // flag is set before the loop, an event that a provider sends meanwhile is delivered and not
    // buffered.
    if (std::exchange(TheState().isInitialized, true)) return;
    for (const auto& event : std::exchange(TheState().bufferedEvents, {})) Deliver(*event);
}

void AnalyticsManager::Clear() { TheState() = {}; }

void AnalyticsManager::SetMatchId(std::int64_t value) { TheState().matchId = value; }
std::int64_t AnalyticsManager::MatchId() { return TheState().matchId; }
void AnalyticsManager::SetMoveCount(Question<int> value) { TheState().moveCount = std::move(value); }
int AnalyticsManager::MoveCount() { return TheState().moveCount ? TheState().moveCount() : -1; }

void AnalyticsManager::Send(std::unique_ptr<const AnalyticsDataBase> event) {
    // With 1000 events waiting, a further one is destroyed on return: the oldest are kept and the
    // newest are lost.
    if (TheState().isInitialized)
        Deliver(*event);
    else if (TheState().bufferedEvents.size() < MostBufferedEvents)
        TheState().bufferedEvents.push_back(std::move(event));
}

void AnalyticsManager::Deliver(const AnalyticsDataBase& event) {
    // The connection is asked for at delivery, so a buffered event is judged by the state at
    // SetInitialized. One that is held back here is dropped, not kept for later.
    if (!event.SendWhenOffline && !TheState().isOnline()) return;
    for (const auto& provider : TheState().analyticsProviders) try {
            provider->SendAnalytics(event);
        } catch (const std::exception& failure) {  // the next providers still get the event
            DebugPro::LogException<AnalyticsLogTag>(fmt::format("{} failed to take the event {}: {}",
                                                                TypeOf(*provider).FullName(),
                                                                event.DefaultActivityName(), failure.what()));
        }
}
