#include "clan/game/ClanContentRefresher.h"

namespace Clan {

void ClanContentRefresher::TryRefreshContent() {
    if (isRefreshing) return;
    isRefreshing = true;
    changed();
    fetch({*this, [this] { OnRefreshed({}); }},
          {*this, [this](const ClanFailureResponse& error) { OnRefreshed(error); }});
}

void ClanContentRefresher::OnRefreshed(std::optional<ClanFailureResponse> error) {
    isRefreshing = false;
    latestError = std::move(error);
    changed();
}

}  // namespace Clan
