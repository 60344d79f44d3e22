#pragma once

#include "liveops/events/common/WebClient.h"

namespace Racing {

// What a race needs from outside: a clock that is the same for all, and opponents' names. Both are the server's, so the
// player has to be online. Where live events come from the calendar, the device's clock counts, and the names come with
// the game.
class RacingServerRequestsHandler : public Living {
  public:
    RacingServerRequestsHandler() { Watch(); }

    bool IsConnected() const;          // or needs not be
    Signal<bool> OnConnectionChanged;  // told within a second, and only when it is another than before

    bool IsTimeSure() const;
    std::int64_t Now() const;  // in Unix seconds

    // One of the two, perhaps at once.
    void SyncTimeWithServer(Delegate<> onSure, Delegate<> onFailed = {});
    void GetBotsNames(Delegate<const std::vector<std::string>&> onSuccess, Delegate<> onFailed);

  private:
    void Watch();

    WebClient client;
    bool wasConnected = IsConnected();
};

}  // namespace Racing
