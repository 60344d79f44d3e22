/*
 * Declares one refresh for each of the four leaderboards: players or teams, global or regional.
 */
#pragma once

#include "clan/client/ModelsContainer.h"
#include "clan/client/RequestController.h"

namespace Clan {

class LeaderboardController : public Living {
  public:
    LeaderboardController(RequestController& requests, PlayerLeaderboard& players, TeamLeaderboard& teams)
        : requests(requests), players(players), teams(teams) {}

    void RefreshPlayerGlobalLeaderboard(OnSuccess onSuccess, OnFail onFail);
    void RefreshPlayerRegionalLeaderboard(OnSuccess onSuccess, OnFail onFail);
    void RefreshTeamGlobalLeaderboard(OnSuccess onSuccess, OnFail onFail);
    void RefreshTeamRegionalLeaderboard(OnSuccess onSuccess, OnFail onFail);

  private:
    RequestController& requests;
    // Held by reference, like requests and teams, so it must outlive this controller. The global
    // and the regional refresh fill separate lists in it but share its rank and score.
    PlayerLeaderboard& players;
    TeamLeaderboard& teams;
};

}  // namespace Clan
