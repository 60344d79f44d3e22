#pragma once

#include <string_view>
#include <vector>

#include "analytics/ResourcePlace.h"

// Knows the places in which the player is, and reports each change as coming from the one that was opened last, unless
// whoever gives or takes says another. Places may be left in another order than they were entered; the next menu, lobby
// or level puts that right.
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
