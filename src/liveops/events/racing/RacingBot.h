#pragma once

#include "liveops/events/racing/RacingEventMetaData.h"
#include "liveops/events/racing/RacingProfiler.h"

namespace Racing {

// One participant of a stage, and how far he is.
struct Racer {
    int lane = 0;                 // 0 is the player's
    int progress = 0;             // steps, up to the goal
    std::int64_t finishTime = 0;  // when he reached the goal, in seconds from the start; 0 before that
};

// An opponent. His progress follows from his plan and the time, so he races on even while the game is closed.
class RacingBot {
  public:
    RacingBot(int lane, int goal, const RacingBotProgressPlanData& plan, RacingProfiler::Bot stored);

    Racer At(std::int64_t seconds) const;  // after the start
    // Tells an opponent who follows the player how many steps the player has made.
    void Follow(int playersProgress, std::int64_t seconds) const;

  private:
    int RoundSteps(float count) const;
    int FollowedSteps() const;
    double SecondsOf(const RacingBotProgressData& point) const;

    const int lane;
    const int goal;
    const RacingProfiler::Bot stored;
    std::vector<RacingBotProgressData> points;         // of his own plan, by rising time
    std::optional<RacingBotProgressData> followPhase;  // how he follows the player, and until when
};

}  // namespace Racing
