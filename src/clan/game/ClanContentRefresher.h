#pragma once

#include <optional>

#include "clan/client/RequestController.h"

namespace Clan {

// Fetches something from a server and remembers how that went. There is one refresh at a time.
class ClanContentRefresher : public Living {
  public:
    // `fetch` gets the callbacks for success and for failure. `changed` is called when a refresh begins and when it
    // ends.
    ClanContentRefresher(Delegate<OnSuccess, OnFail> fetch, Delegate<> changed)
        : fetch(std::move(fetch)), changed(std::move(changed)) {}

    void TryRefreshContent();
    void RefreshAfterChange();  // once more if a refresh is under way, as its answer may lack the change

    bool IsRefreshing() const { return isRefreshing; }
    const std::optional<ClanFailureResponse>& LatestError() const { return latestError; }  // until the next success

  private:
    void OnRefreshed(std::optional<ClanFailureResponse> error);

    Delegate<OnSuccess, OnFail> fetch;
    Delegate<> changed;
    bool isRefreshing = false;
    bool isOutdated = false;  // another refresh follows
    std::optional<ClanFailureResponse> latestError;
};

}  // namespace Clan
