#include "clan/game/ClanContentRefresher.h"

namespace Clan {

void ClanContentRefresher::TryRefreshContent() {
    if (isRefreshing) return;
    isRefreshing = true;
    // First, since some forget what they had as soon as they ask for something else.
    fetch({*this, [this] { OnRefreshed({}); }},
          {*this, [this](const ClanFailureResponse& error) { OnRefreshed(error); }});
    changed();
}

void ClanContentRefresher::OnRefreshed(std::optional<ClanFailureResponse> error) {
    isRefreshing = false;
    latestError = std::move(error);
    changed();
}

}  // namespace Clan
