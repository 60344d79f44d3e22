#pragma once

#include "liveops/core/Leaderboards.h"
#include "ui/popups/Popup_WaitBox.h"

// Loads what an event's lobby needs before it opens. The player waits meanwhile, is told of a failure, and may try
// again when there was no connection. To ask once more meanwhile changes nothing.
//
//     LobbyLoading loading{{*this, &Archery::LoadBoards}};
//     loading.Begin({*this, &Archery::OpenLobby});
class LobbyLoading : public Living {
  public:
    explicit LobbyLoading(Delegate<Delegate<ServerRequestingResult>> load) : load(std::move(load)) {}

    void Begin(Delegate<> onLoaded);

  private:
    void End(ServerRequestingResult result, const Delegate<>& onLoaded);

    const Delegate<Delegate<ServerRequestingResult>> load;  // answers once, perhaps at once
    bool isLoading = false;
    WaitingScreenController waiting;
};
