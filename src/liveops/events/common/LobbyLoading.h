#pragma once

#include "liveops/core/Leaderboards.h"
#include "ui/popups/Popup_WaitBox.h"

// Loads what an event's lobby needs before it opens. Meanwhile the player sees a wait box. He is told if it fails, and
// may try again if there was no connection. Further calls of Begin() are ignored while it is loading.
//
//     LobbyLoading loading{{*this, &Archery::LoadBoards}};
//     loading.Begin({*this, &Archery::OpenLobby});
class LobbyLoading : public Living {
  public:
    explicit LobbyLoading(Delegate<Delegate<ServerRequestingResult>> load) : load(std::move(load)) {}

    void Begin(Delegate<> onLoaded);

  private:
    void End(ServerRequestingResult result, const Delegate<>& onLoaded);

    const Delegate<Delegate<ServerRequestingResult>> load;  // calls back once, perhaps immediately
    bool isLoading = false;
    WaitingScreenController waiting;
};
