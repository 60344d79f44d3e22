#pragma once

#include "liveops/events/racing/RacingEventMetaData.h"
#include "liveops/events/racing/RacingProfiler.h"

namespace Racing {

// One who takes part in a stage, and how far he is.
struct Racer {
    int lane = 0;                 // 0 is the player's
    int progress = 0;             // steps, up to the goal
    std::int64_t finishTime = 0;  // when he was there, in seconds from the start; 0 before that
};

// An opponent. He keeps to his plan, whether anybody looks or not.
class RacingBot {
  public:
    RacingBot(int lane, int goal, const RacingBotProgressPlanData& plan, RacingProfiler::Bot stored);

    Racer At(std::int64_t seconds) const;  // after the start
    // The player has made so many steps by now.
    void Follow(int playersProgress, std::int64_t seconds) const;

  private:
    int Steps(float count) const;
    int Followed() const;
    double SecondsOf(const RacingBotProgressData& point) const;

    const int lane;
    const int goal;
    const RacingProfiler::Bot stored;
    std::vector<RacingBotProgressData> points;    // of his own, by rising time
    std::optional<RacingBotProgressData> shadow;  // how he follows the player, and until when
};

}  // namespace Racing
