#pragma once

#include "clan/client/ChatController.h"
#include "clan/client/DonationController.h"
#include "clan/client/JoinRequestController.h"
#include "clan/client/LeaderboardController.h"
#include "clan/client/TeamController.h"
#include "clan/client/UserController.h"
#include "foundation/base/ServiceLocator.h"

namespace Clan {

// Talks to the clan's server, and keeps its latest answers. Each call is answered exactly once: on success the models
// are updated before the caller is told; on failure they stay as they were.
class ClanController : public virtual Service {
  public:
    explicit ClanController(JWTRequestHandler& handler) : requests(handler) {}

    ModelsContainer models;

  private:
    RequestController requests;  // declared here, as the members below are made with it

  public:
    ChatController chat{requests, models.chat};
    DonationController donations{requests, models.donations};
    LeaderboardController leaderboards{requests, models.playerLeaderboard, models.teamLeaderboard};
    TeamController teams{requests, models};
    UserController users{requests, models.me, models.targetUser};
    JoinRequestController joinRequests{requests, models.joinRequestsToMyTeam};
};
inline ClanController& Clan() { return ServiceLocator::Find<ClanController>(); }

}  // namespace Clan
