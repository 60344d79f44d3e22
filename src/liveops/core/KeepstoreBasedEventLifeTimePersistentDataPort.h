#pragma once

#include <string>

#include "liveops/core/EventLifeTimeCommunicationPort.h"

// Keeps what a server said last of the joined events, for when it cannot be asked. Each server has keys of its own.
class KeepstoreBasedEventLifeTimePersistentDataPort {
  public:
    explicit KeepstoreBasedEventLifeTimePersistentDataPort(std::string_view keys) : keys(keys) {}

    void Save(const LiveEvents& joined) const;  // in place of all that was there
    LiveEvents Load() const;                    // without what cannot be read
    void CleanUpDataForEvent(std::string_view id) const;

  private:
    std::string KeyOf(EventLifeTimeStage stage) const;

    std::string keys;
};
