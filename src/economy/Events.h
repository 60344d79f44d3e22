#pragma once

#include <string>
#include <utility>

#include "foundation/base/EventManager.h"

// Something of the player's changed without a notice of its own: whoever shows coins, stars or lives reads them anew.
struct UpdateGUIEvent : GameEvent {};

struct LifeChangeEvent : GameEvent {};

// Coins for a visit, which the player has already.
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
