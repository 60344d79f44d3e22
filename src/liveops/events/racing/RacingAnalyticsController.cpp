/*
 * Sends one fact for each thing spent, with the name of the race's type in front, so that the
 * kinds of race can be told apart.
 */
#include "liveops/events/racing/RacingAnalyticsController.h"

#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "kit/EnumNames.h"

namespace Racing {

void RacingAnalyticsController::Send(const std::string& sink) const {
    AnalyticsManager::SendEvent(Fact(fmt::format("{}:Sink:{}", NameOf(rules.type), sink)));
}

void RacingAnalyticsController::OnBoostersTaken(const LevelStartedWithBoosters& taken) {
    // These are separate checks, since a level can start with several boosters, and each of them
    // sends its own fact.
    if (taken.HasRainbow) Send("Boosters:Rainbow");
    if (taken.HasDoubleBomb) Send("Boosters:DoubleBomb");
    if (taken.HasTntRainbow) Send("Boosters:TntRainbow");
}

void RacingAnalyticsController::OnLevelResumed(const LevelResumeWithExtraMoveEvent& resumed) {
    Send(fmt::format("Coins:GameOverResume:{}", resumed.cost));
}

}  // namespace Racing
