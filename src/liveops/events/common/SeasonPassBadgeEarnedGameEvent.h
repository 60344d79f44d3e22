#pragma once

#include "foundation/base/EventManager.h"

// The season that runs has added so many badges, perhaps none. Other events count them, too.
struct SeasonPassBadgeEarnedGameEvent : GameEvent {
    explicit SeasonPassBadgeEarnedGameEvent(int badgesCount)
        : SeasonPassBadgeEarnedGameEvent(badgesCount, badgesCount) {}
    SeasonPassBadgeEarnedGameEvent(int badgesCount, int worth) : BadgesCount(badgesCount), Worth(worth) {}

    int BadgesCount;
    int Worth;  // what was earned, also beyond the most that the season counts
};
