#pragma once

#include <string_view>

#include "kit/Living.h"

// Reports every change of what the player owns, with the place in the game where it happened: what whoever gives or
// takes says, or else the screen. Once in the player's life it reports all that he has. The server switches it on.
class ResourcesAnalyticsAdapter : public virtual Living {
  public:
    ResourcesAnalyticsAdapter();

  private:
    void TryToHandleInitialResources();
    void AddUserResourcesChangesListeners();
    static void Send(std::string_view currency, float amount);
};
