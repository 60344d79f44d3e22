#pragma once

#include "foundation/base/EventManager.h"

// Something of the player's changed without a notice of its own: whoever shows coins, stars or lives reads them anew.
struct UpdateGUIEvent : GameEvent {};

struct LifeChangeEvent : GameEvent {};

// A life was spent on a level.
struct LifeConsumedEvent : GameEvent {
    explicit LifeConsumedEvent(int currentLifeCount) : currentLifeCount(currentLifeCount) {}

    int currentLifeCount;
};

struct OnLastUnlockedLevelChangedEvent : GameEvent {
    explicit OnLastUnlockedLevelChangedEvent(int lastUnlockedLevel) : lastUnlockedLevel(lastUnlockedLevel) {}

    int lastUnlockedLevel;
};
