#pragma once

#include "analytics/adapters/ResourcePorts.h"
#include "foundation/base/EventManager.h"
#include "shell/framework/GameState.h"

// Opens and closes the ports of one area as the player moves through the game.
class ResourcesBaseAnalyticsHandler {
  public:
    ResourcesBaseAnalyticsHandler(ResourcesAnalyticsPortController& ports, std::string_view itemType)
        : ports(ports), itemType(itemType) {}
    virtual ~ResourcesBaseAnalyticsHandler() = default;

    virtual void Handle(const GameEvent&) {}
    virtual void HandleGameStatesOpenings(const GameState&) {}
    virtual void HandleGameStatesClosings(const GameState&) {}

  protected:
    void OpenPort(const std::string& itemId) { ports.OpenPort({itemType, itemId}); }
    void ClosePort(const std::string& itemId) { ports.ClosePort({itemType, itemId}); }

    ResourcesAnalyticsPortController& ports;

  private:
    const std::string itemType;
};

// From a level's start until the player is back in the menu or a lobby, however often it is begun anew.
class MidLevelPortResourceAnalyticsHandler : public ResourcesBaseAnalyticsHandler {
  public:
    explicit MidLevelPortResourceAnalyticsHandler(ResourcesAnalyticsPortController& ports)
        : ResourcesBaseAnalyticsHandler(ports, "MidLevel") {}
    void Handle(const GameEvent& event) override;
    void HandleGameStatesOpenings(const GameState& opened) override;

  private:
    bool isMidLevel = false;
    std::string currentLevelTypeItemId;
};

// The page of the clan that is open.
class ClanPortResourceAnalyticsHandler : public ResourcesBaseAnalyticsHandler {
  public:
    explicit ClanPortResourceAnalyticsHandler(ResourcesAnalyticsPortController& ports)
        : ResourcesBaseAnalyticsHandler(ports, "Clan") {}
    void Handle(const GameEvent& event) override;
    void HandleGameStatesClosings(const GameState& closed) override;

  private:
    std::string currentOpenItemId;
};

// The popup before a level, and whether the player has just played one.
class LevelInfoPortResourceAnalyticsHandler : public ResourcesBaseAnalyticsHandler {
  public:
    explicit LevelInfoPortResourceAnalyticsHandler(ResourcesAnalyticsPortController& ports)
        : ResourcesBaseAnalyticsHandler(ports, "LevelInfo") {}
    void Handle(const GameEvent& event) override;
    void HandleGameStatesOpenings(const GameState& opened) override;
    void HandleGameStatesClosings(const GameState& closed) override;

    const std::string& GetLevelInfoTargetLevelType() const { return levelInfoTargetLevelType; }
    bool IsLevelInfoRetryMode() const { return levelInfoType == "_Retry"; }

  private:
    std::string levelInfoTargetLevelType;
    std::string levelInfoType;
};

// What the main shop sells, with the place from which the player came there.
class ShopPortResourceAnalyticsHandler : public ResourcesBaseAnalyticsHandler {
  public:
    ShopPortResourceAnalyticsHandler(ResourcesAnalyticsPortController& ports,
                                     const LevelInfoPortResourceAnalyticsHandler& levelInfo)
        : ResourcesBaseAnalyticsHandler(ports, "Shop"), levelInfo(levelInfo) {}
    void Handle(const GameEvent& event) override;
    void HandleGameStatesOpenings(const GameState& opened) override;
    void HandleGameStatesClosings(const GameState& closed) override;

  private:
    void Enter(std::string_view state, std::string newLevelType = {});
    void Back();
    void HandleLevelChange(const GameEvent& event);
    std::string Context() const { return prePurchaseState + levelType; }

    const LevelInfoPortResourceAnalyticsHandler& levelInfo;
    std::string prePurchaseState;
    std::string prePrePurchaseState;
    std::string levelType;  // of the level that runs or is about to
    bool isNeighbourhoodChangeLevelPending = false;
};

// Adverts, with the place in which they were asked for.
class AdvertPortResourceAnalyticsHandler : public ResourcesBaseAnalyticsHandler {
  public:
    explicit AdvertPortResourceAnalyticsHandler(ResourcesAnalyticsPortController& ports)
        : ResourcesBaseAnalyticsHandler(ports, "Misc") {}
    void Handle(const GameEvent& event) override;
    void HandleGameStatesOpenings(const GameState& opened) override;
    void HandleGameStatesClosings(const GameState& closed) override;

  private:
    std::string preAdsState;
};

// Screens and gifts that are one place each.
class PlacePortsResourceAnalyticsHandler : public ResourcesBaseAnalyticsHandler {
  public:
    explicit PlacePortsResourceAnalyticsHandler(ResourcesAnalyticsPortController& ports)
        : ResourcesBaseAnalyticsHandler(ports, {}) {}
    void Handle(const GameEvent& event) override;
    void HandleGameStatesOpenings(const GameState& opened) override;
    void HandleGameStatesClosings(const GameState& closed) override;
};

// "Campaign" or "Neighbour", by the screen that is open.
std::string GetCurrentLevelType();
// "coin_pack_1" as "CoinPack1"; a text without "_" stays as it is.
std::string UnderscoreToCamelCase(const std::string& text);
