#pragma once

#include "liveops/core/BrisquelLiveOpsManager.h"

// Whether the server has told what the player has earned on other phones. Once he has restored his game, it has to be
// asked again: before, it spoke of the player that this phone had signed up.
class PlaceKnown {
  public:
    explicit PlaceKnown(std::string_view key) : key(key), knownSince(key) {}

    // Other phones may earn until an event is over, so that it has to be asked once more by then.
    PlaceKnown When(bool isOver) const { return isOver ? PlaceKnown(key + "_In_The_End") : *this; }

    bool Get() const { return knownSince.Get() == Now(); }
    void Set(bool value) const { knownSince.Set(value ? Now() : 0); }

  private:
    static int Now() { return 1 + BrisquelLiveOpsManager::restoredGames.Get(); }

    const std::string key;
    const PersistentInt knownSince;
};
