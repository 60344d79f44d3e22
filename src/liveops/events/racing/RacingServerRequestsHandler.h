#pragma once

#include "liveops/events/common/WebClient.h"

namespace Racing {

// What a race needs from the server: a clock that is the same for everybody, and names for the opponents. So the player
// has to be online. If live events come from the local calendar, the device's clock is used, and the names come with
// the game.
class RacingServerRequestsHandler : public Living {
  public:
    RacingServerRequestsHandler() { WatchConnection(); }

    bool IsConnected() const;          // also true if no connection is needed
    Signal<bool> OnConnectionChanged;  // raised within a second after a change

    bool IsTimeSure() const;
    std::int64_t Now() const;  // in Unix seconds

    // Calls one of the two, perhaps at once.
    void SyncTimeWithServer(Delegate<> onSure, Delegate<> onFailed = {});
    void GetBotsNames(Delegate<const std::vector<std::string>&> onSuccess, Delegate<> onFailed);

  private:
    void WatchConnection();

    WebClient client;
    bool wasConnected = IsConnected();
};

}  // namespace Racing
