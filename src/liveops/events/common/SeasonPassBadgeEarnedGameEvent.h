#pragma once

#include "foundation/base/EventManager.h"

// The running season has added this many badges, perhaps none. Other events count them, too.
struct SeasonPassBadgeEarnedGameEvent : GameEvent {
    explicit SeasonPassBadgeEarnedGameEvent(int badgesCount)
        : SeasonPassBadgeEarnedGameEvent(badgesCount, badgesCount) {}
    SeasonPassBadgeEarnedGameEvent(int badgesCount, int worth) : BadgesCount(badgesCount), Worth(worth) {}

    int BadgesCount;
    int Worth;  // what was earned, including badges beyond the season's maximum
};
