/*
 * Fetches the pending requests to join the player's team and stores who sent them.
 */
#pragma once

#include "clan/client/PlayersResponseBody.h"
#include "clan/client/RequestController.h"
#include "kit/ValueType.h"

namespace Clan {

// The players who ask to be let into the player's team.
class JoinRequestController : public Living {
  public:
    JoinRequestController(RequestController& requests, std::vector<User>& requesters)
        : requests(requests), requesters(requesters) {}

    void RefreshJoinRequests(OnSuccess onSuccess, OnFail onFail) {
        // A good answer replaces the whole list, also with an empty one. An answer without content
        // counts as a failure and keeps the old list, as no EmptyAnswer is passed.
        requests.Send<PlayersResponseBody>(
            HttpRequest<>("team/pending/"), [this](const PlayersResponseBody& answer) { requesters = answer.players; },
            std::move(onSuccess), std::move(onFail));
    }

  private:
    RequestController& requests;
    std::vector<User>& requesters;
};

}  // namespace Clan
