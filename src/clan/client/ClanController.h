#pragma once

#include "clan/client/ChatController.h"
#include "clan/client/DonationController.h"
#include "clan/client/JoinRequestController.h"
#include "clan/client/LeaderboardController.h"
#include "clan/client/TeamController.h"
#include "clan/client/UserController.h"
#include "foundation/base/ServiceLocator.h"

namespace Clan {

// The line to the clan's server, and what it has said last. Every call is answered once: the models are rewritten, then
// the caller hears of the success; or he hears of the failure, and they are as before.
class ClanController : public virtual Service {
  public:
    explicit ClanController(JWTRequestHandler& handler) : requests(handler) {}

    ModelsContainer models;

  private:
    RequestController requests;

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
