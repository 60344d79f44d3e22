#pragma once

#include "foundation/base/EventManager.h"

// The season that runs has added so many badges, perhaps none. Other events count them, too.
struct SeasonPassBadgeEarnedGameEvent : GameEvent {
    explicit SeasonPassBadgeEarnedGameEvent(int badgesCount) : BadgesCount(badgesCount) {}

    int BadgesCount;
};
