#pragma once

#include <string>

#include "liveops/core/EventLifeTimeCommunicationPort.h"

// Stores what a server last said about the joined events, for when it cannot be reached. Each server has its own keys.
class KeepstoreBasedEventLifeTimePersistentDataPort {
  public:
    explicit KeepstoreBasedEventLifeTimePersistentDataPort(std::string_view keys) : keys(keys) {}

    void Save(const LiveEvents& joined) const;  // replaces everything that was stored before
    LiveEvents Load() const;                    // leaves out what cannot be read
    void CleanUpDataForEvent(std::string_view id) const;

  private:
    std::string KeyOf(EventLifeTimeStage stage) const;

    std::string keys;
};
