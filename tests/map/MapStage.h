/*
 * Sets up all that a test needs to play on a map: a player, a shop, configurations, people and the
 * map services, on top of a ScreenStage. The constructor describes three maps, registers the
 * configurations and calls Restart, which builds the services. Tests then open a map and reach its
 * items through short helpers. Waiting, below, counts callbacks for them.
 */
#pragma once

#include "economy/shop/BrisquelShopCenter.h"
#include "economy/view/shop/ShopPopupCreator.h"
#include "map/MapServices.h"
#include "map/State_Map.h"
#include "map/items/MapItem_Element.h"
#include "map/items/MapItem_State.h"
#include "map/items/MapItem_UserSelect.h"
#include "map/people/PeopleServices.h"
#include "server/ServerConfigManager.h"
#include "social/NeighborhoodChallengeManager.h"
#include "tests/support/economy/TestMarket.h"
#include "tests/support/economy/TestPlayer.h"
#include "tests/support/shell/ScreenStage.h"

// A player on a map: the game's own, or the small one of the tests.
class MapStage : public ScreenStage {
  public:
    explicit MapStage(Show show = Show::Nothing) : ScreenStage(show) {
        assets.texts["map/maps"] = R"({"defaultMap": "behestan", "mapsMetadata": [
            {"mapId": "behestan", "mapResourcesPath": "Moldes/maps/behestan"},
            {"mapId": "mill", "mapResourcesPath": "Moldes/maps/mill"},
            {"mapId": "test", "mapResourcesPath": "../tests/map/assets/TestMap"}]})";
        store.SetInt("privacyPolicy", 1);
        for (const char* name :
             {"CharactersManager", "QuickForwardScenario", "SkipScenario", "RewardFactory", "DarkInTransitionEffect",
              "CloudTransitionEffect", "CharacterSkins", "WardrobePresentation"}) {
            // The stage keeps each configuration in a member, so that it lives as long as the
            // services that look it up.
            configured.push_back(Load<AuthoredConfiguration>(std::string("configurations/") + name));
            configured.back()->RegisterSelf(configurations);
        }
        Restart();
        // Passes the time of each device step on to the scheduler, which would otherwise stand
        // still in tests.
        advancing = GetRuntime().DeviceStep.Connect(scheduler, [this] { scheduler.AdvanceTime(Time::Delta()); });
    }
    // Opens the map again, as after a restart of the game.
    void Restart() {
        // The map is closed, and a frame passes, before its services go. The map services are
        // destroyed before the people and built after them, so they never exist without them. The
        // store is left alone, so progress survives.
        manager->CloseCurrentState();
        Step();
        maps.reset();
        people.reset();
        people.emplace();
        maps.emplace();
    }
    // OpenMap gives nothing for an unknown map, so mapId must be one of those listed in the
    // constructor.
    State_Map& Open(std::string_view mapId) { return *maps->maps->OpenMap(mapId); }
    // The item must be on the current map, for the result is dereferenced unchecked. The same
    // holds for Select.
    MapItem_State& State(int itemId) { return *maps->items->GetStateItemFromCurrentMap(itemId); }
    MapItem_UserSelect& Select(int itemId) { return *maps->items->GetUserSelectItemFromCurrentMap(itemId); }
    // Reads from the map "test" only, whichever map is open. The fallback -7 tells "nothing
    // stored" apart from real states, of which -1 is one.
    int StoredState(int itemId) { return maps->items->GetStateItemStateIndex(itemId, "test", -7); }
    int StoredOption(int itemId) { return maps->items->GetUserSelectItemSelectedIndex(itemId, "test"); }

    // Lists the elements that are shown below a node: "first" "part part".
    static std::string Shown(std::string_view node) {
        std::string shown;
        for (const Ref<MapItem_Element>& element : Scenes::FindNode(node)->FindAll<MapItem_Element>())
            shown += (shown.empty() ? "" : " ") + element->GetNode().Name();
        return shown;
    }

    TestPlayer player;
    Provided<ServerConfigManager> serverConfig{1};
    Provided<MainMenuTaskChainService> menuTasks;
    std::vector<std::unique_ptr<AuthoredConfiguration>> configured;
    // The shop refers to the market, so the market is declared first and is destroyed after it.
    Provided<TestMarket> market;
    Provided<BrisquelShopCenter> shop{*market};
    Provided<ShopPopupCreator> shops;
    Provided<NeighborhoodChallengeManager> challenge{NeighborhoodChallengeSettings{},
                                                     NeighborhoodChallengeServerConfig{}};
    // Optional, so that Restart can destroy and rebuild both while the rest of the stage stays.
    std::optional<PeopleServices> people;
    std::optional<MapServices> maps;

  private:
    Connection advancing;
};

// Counts the calls that a test waits for.
struct Waiting : Living {
    Delegate<> Call() {
        return {*this, [this] { ++calls; }};
    }
    int calls = 0;
};
