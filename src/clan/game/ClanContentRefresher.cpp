#include "clan/game/ClanContentRefresher.h"

#include <utility>

namespace Clan {

void ClanContentRefresher::TryRefreshContent() {
    if (isRefreshing) return;
    isRefreshing = true;
    // The request comes before the call of `changed`, as some requests clear the old data at once.
    fetch({*this, [this] { OnRefreshed({}); }},
          {*this, [this](const ClanFailureResponse& error) { OnRefreshed(error); }});
    changed();
}

void ClanContentRefresher::RefreshAfterChange() {
    isOutdated = isRefreshing;
    TryRefreshContent();
}

void ClanContentRefresher::OnRefreshed(std::optional<ClanFailureResponse> error) {
    isRefreshing = false;
    latestError = std::move(error);
    changed();
    if (std::exchange(isOutdated, false)) TryRefreshContent();
}

}  // namespace Clan
