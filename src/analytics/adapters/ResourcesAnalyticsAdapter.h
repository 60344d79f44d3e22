#pragma once

#include <array>

#include "analytics/adapters/ResourcesAnalyticsHandlers.h"
#include "foundation/base/Hears.h"

class GameManager;

// Reports every change of what the player owns, with the place in the game where it happened. Once in the player's life
// it reports all that he has. The server switches it on.
class ResourcesAnalyticsAdapter : public Living {
  public:
    explicit ResourcesAnalyticsAdapter(GameManager& screens);

  private:
    void TryToHandleInitialResources();
    void AddUserResourcesChangesListeners();
    void OnEvent(const GameEvent& event);
    void OnOpened(GameState& opened);
    void OnClosed(GameState& closed);
    void Send(std::string_view currency, float amount) { ports.SendResourcesAnalytics(currency, amount); }

    ResourcesAnalyticsPortController ports;
    MidLevelPortResourceAnalyticsHandler midLevel{ports};
    PlacePortsResourceAnalyticsHandler places{ports};
    ClanPortResourceAnalyticsHandler clan{ports};
    LevelInfoPortResourceAnalyticsHandler levelInfo{ports};
    ShopPortResourceAnalyticsHandler shop{ports, levelInfo};
    AdvertPortResourceAnalyticsHandler adverts{ports};
    // The level is left before the menu is entered.
    const std::array<ResourcesBaseAnalyticsHandler*, 6> handlers = {&midLevel,  &places, &clan,
                                                                    &levelInfo, &shop,   &adverts};
    Hears<GameEvent> events{*this, &ResourcesAnalyticsAdapter::OnEvent};
};
