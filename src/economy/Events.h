#pragma once

#include <string>
#include <utility>

#include "foundation/base/EventManager.h"

// Something that the player owns has changed without an event of its own. Whatever shows coins, stars or lives reads
// them again.
struct UpdateGUIEvent : GameEvent {};

struct LifeChangeEvent : GameEvent {};

// The player was given coins for visiting one of the game's pages on the web.
struct SocialNetworkFreeCoinEvent : GameEvent {
    SocialNetworkFreeCoinEvent(std::string analyticsKey, int amount)
        : analyticsKey(std::move(analyticsKey)), amount(amount) {}

    std::string analyticsKey;
    int amount;
};

// A life was spent on a level.
struct LifeConsumedEvent : GameEvent {
    explicit LifeConsumedEvent(int currentLifeCount) : currentLifeCount(currentLifeCount) {}

    int currentLifeCount;
};

struct OnLastUnlockedLevelChangedEvent : GameEvent {
    explicit OnLastUnlockedLevelChangedEvent(int lastUnlockedLevel) : lastUnlockedLevel(lastUnlockedLevel) {}

    int lastUnlockedLevel;
};
