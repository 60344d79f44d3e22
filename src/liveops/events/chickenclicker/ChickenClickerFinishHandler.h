#pragma once

#include "liveops/events/chickenclicker/ChickenClickerLeaderboardPanelHandler.h"
#include "liveops/events/chickenclicker/ChickenClickerServerModels.h"
#include "liveops/events/common/LobbyLoading.h"
#include "liveops/events/common/WebClient.h"

namespace ChickenClicker {

// What is left after the end of play: the final board and the player's tickets. Nothing is counted any more.
class ChickenClickerFinishHandler : public Living {
    using Finish = ChickenClickerFinishHandler;

  public:
    ChickenClickerFinishHandler(const ChickenClickerEventMetaData& data,
                                const ChickenClickerLeaderboardPanelHandler& leaderboard)
        : data(data), leaderboard(leaderboard) {}

    void OpenPopup();  // once both are loaded; the player is told of a failure, and may try again

  private:
    void Load(Delegate<ServerRequestingResult> onDone);
    void LoadLeaderboard(Delegate<ServerRequestingResult> onDone);
    void LoadTickets(const Delegate<ServerRequestingResult>& onDone);
    void Show();

    const ChickenClickerEventMetaData& data;
    const ChickenClickerLeaderboardPanelHandler& leaderboard;
    PlayerEventBoard server{data};
    WebClient client;
    PlayersLeaderboard board;
    std::vector<ChickenClickerTicketModel> tickets;
    LobbyLoading loading{{*this, &Finish::Load}};
};

}  // namespace ChickenClicker
