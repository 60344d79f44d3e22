#pragma once

#include <string>
#include <string_view>
#include <vector>

// A place in the game where balances change: the area, and what it is there.
struct ResourcePort {
    std::string itemType;
    std::string itemId;

    friend bool operator==(const ResourcePort&, const ResourcePort&) = default;
};

// Knows the places in which the player is, and reports each change as coming from the one that was opened last. Places
// may be left in another order than they were entered; the next menu, lobby or level puts that right.
class ResourcesAnalyticsPortController {
  public:
    void OpenPort(const ResourcePort& port);
    void ClosePort(const ResourcePort& port);
    void SendResourcesAnalytics(std::string_view resourceCurrencyType, float amount) const;

    static bool IsServerResourcesAnalyticsEnabled();

  private:
    void TryToRecoverPortsIfNeeded();

    std::vector<ResourcePort> openPorts;  // the last one is on top
    bool isRecoveryNeeded = false;
};
