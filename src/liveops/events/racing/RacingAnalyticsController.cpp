#include "liveops/events/racing/RacingAnalyticsController.h"

#include <fmt/format.h>

#include "analytics/AnalyticsManager.h"
#include "kit/EnumNames.h"

namespace Racing {

void RacingAnalyticsController::Tell(const std::string& sink) const {
    AnalyticsManager::SendEvent(Fact(fmt::format("{}:Sink:{}", NameOf(rules.type), sink)));
}

void RacingAnalyticsController::OnBoostersTaken(const LevelStartedWithBoosters& taken) {
    if (taken.HasRainbow) Tell("Boosters:Rainbow");
    if (taken.HasDoubleBomb) Tell("Boosters:DoubleBomb");
    if (taken.HasTntRainbow) Tell("Boosters:TntRainbow");
}

void RacingAnalyticsController::OnLevelResumed(const LevelResumeWithExtraMoveEvent& resumed) {
    Tell(fmt::format("Coins:GameOverResume:{}", resumed.cost));
}

}  // namespace Racing
