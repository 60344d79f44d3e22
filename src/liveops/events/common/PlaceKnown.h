#pragma once

#include "liveops/core/BrisquelLiveOpsManager.h"

// Whether the server has told what the player has earned on other phones. After he has restored a game, it must be
// asked again, because its earlier answer was about the player who had signed up on this phone.
class PlaceKnown {
  public:
    explicit PlaceKnown(std::string_view key) : key(key), knownInGame(key) {}

    // Other phones may earn more until the event is over, so the server must be asked once more after the end.
    PlaceKnown When(bool isOver) const { return isOver ? PlaceKnown(key + "_In_The_End") : *this; }

    bool Get() const { return knownInGame.Get() == CurrentGame(); }
    void Set(bool value) const { knownInGame.Set(value ? CurrentGame() : 0); }

  private:
    // The player's first game on this phone is 1. Each restored one gets the next number.
    static int CurrentGame() { return 1 + BrisquelLiveOpsManager::restoredGames.Get(); }

    const std::string key;
    const PersistentInt knownInGame;
};
