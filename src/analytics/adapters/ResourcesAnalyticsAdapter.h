#pragma once

#include <string_view>

#include "kit/Living.h"

// Reports every change of what the player owns, with the place in the game where it happened: the current
// ResourcePlace, or else the open screen. Once for each player it reports everything that he owns. The server switches
// it on.
class ResourcesAnalyticsAdapter : public virtual Living {
  public:
    ResourcesAnalyticsAdapter();

  private:
    void TryToHandleInitialResources();
    void AddUserResourcesChangesListeners();
    static void Send(std::string_view currency, float amount);
};
