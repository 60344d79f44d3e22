/*
 * Computes an opponent's place in the race from his plan, the seconds since the start and a little
 * stored state. A player-based plan has a first phase in which Follow() records the player's
 * steps, and At() adds the points of his own plan on top. At() stores nothing, so the same time
 * and state give the same result.
 */
#include "liveops/events/racing/RacingBot.h"

#include <algorithm>
#include <cmath>

#include "runtime/interface/StableSort.h"

namespace Racing {

RacingBot::RacingBot(int lane, int goal, const RacingBotProgressPlanData& plan, RacingProfiler::Bot stored)
    : lane(lane), goal(goal), stored(std::move(stored)), points(plan.data) {
    if (plan.type == PlanType::PlayerBased) {
        // The phase is the first point in the data's order, so it has to be taken out before the
        // sort. Such a plan needs at least one point.
        followPhase = points.front();
        points.erase(points.begin());
    }
    StableSort(points.begin(), points.end(),
               [](const auto& left, const auto& right) { return left.passedTimeMinutes < right.passedTimeMinutes; });
}

// Rounds to the nearest whole number, and halves to the even one.
int RacingBot::RoundSteps(float count) const {
    return static_cast<int>(std::clamp(std::nearbyint(double(count)), 0.0, double(goal)));
}

int RacingBot::FollowedSteps() const {
    if (!followPhase) return 0;
    // With a factor of 0.5, 3 steps of the player give 1.5, rounded to 2.
    return RoundSteps(followPhase->winsFactorBasedOnTime * float(stored.userWinsAtStrategySwitchTime.Get()));
}

// The points of his own plan begin to count once he no longer follows the player.
double RacingBot::SecondsOf(const RacingBotProgressData& point) const {
    // A phase of 30 minutes and a point at 10 give 2400 seconds.
    return 60.0 * ((followPhase ? followPhase->passedTimeMinutes : 0.0) + point.passedTimeMinutes);
}

Racer RacingBot::At(std::int64_t seconds) const {
    const int followed = FollowedSteps();
    Racer racer{lane, followed, stored.finishTime.Get()};
    for (const RacingBotProgressData& point : points) {
        const double reached = SecondsOf(point);
        if (reached > double(seconds)) break;
        // Points do not add up; each replaces the last. With 2 followed steps, factors 3 and 5
        // give 5, then 7.
        racer.progress = std::min(followed + RoundSteps(point.winsFactorBasedOnTime), goal);
        if (racer.progress == goal && racer.finishTime == 0)
            racer.finishTime = std::max<std::int64_t>(std::llround(std::ceil(reached)), 1);
    }
    // A later point can lie below an earlier one.
    if (racer.progress < goal) racer.finishTime = 0;
    return racer;
}

void RacingBot::Follow(int playersProgress, std::int64_t seconds) const {
    const bool isOnHisOwn =
        !followPhase || (!points.empty() && double(seconds) > 60.0 * followPhase->passedTimeMinutes);
    if (isOnHisOwn || playersProgress <= stored.userWinsAtStrategySwitchTime.Get()) return;
    stored.userWinsAtStrategySwitchTime.Set(playersProgress);
    if (FollowedSteps() == goal && stored.finishTime.Get() == 0)
        stored.finishTime.Set(std::max<std::int64_t>(seconds, 1));
}

}  // namespace Racing
