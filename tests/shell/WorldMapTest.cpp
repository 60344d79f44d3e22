/*
 * Checks the way to the world map and the state of the menu after a journey between maps. One test
 * clears the mark of a shown tutorial and starts again to see it lead to the map's popup, the
 * other plays two map changes in a row as a story would.
 */
#include "map/MapManager.h"
#include "map/story/MapStateScenarioPlayer.h"
#include "tests/support/shell/PlayedClan.h"

TEST_F(ClanTest, TutorialLeadsToTheWorldMap) {
    Start();
    ServiceLocator::Find<MapManager>().SetMapUnlocked("mill");
    const std::string shown = TutorialManager::TutorialShowedString(94);
    store.SetInt(shown, 0);
    // The second start meets an unlocked second map and a tutorial not yet shown, which must then
    // mark itself as shown.
    Start();
    game->Run(2);
    EXPECT_EQ(store.GetInt(shown, 0), 1);
    game->SavePicture("world-map-tutorial");
    game->Tap("worldMapButton");
    EXPECT_TRUE(Opens("Popup_WorldMap"));
}

struct WorldMapTest : PlayedGame {};

// The story's last written day ends like this.
TEST_F(WorldMapTest, MenuHasAllItsButtonsAfterAStoryChangedMaps) {
    ASSERT_TRUE(ComesToTheMenu());
    game->Run(1);
    std::vector<ScenarioItem> journey(2);
    for (ScenarioItem& step : journey) step.scenarioType = ScenarioType::ChangeMap;
    // The journey leaves for another map and comes back, so the menu has to survive two changes
    // without a pause between them.
    journey[0].string_0 = "mill";
    journey[1].string_0 = "behestan";
    bool isOver = false;
    ServiceLocator::Find<MapStateScenarioPlayer>().PlaySteps("journey", journey,
                                                             {Profile(), [&isOver] { isOver = true; }});
    ASSERT_TRUE(game->RunUntil([&isOver] { return isOver; }, 20));
    game->Run(1);
    for (const char* name : {"mapPlayButton", "tasksButton", "settingsButton", "worldMapButton"}) {
        const Ptr<Node> button = Scenes::FindNode(name);
        EXPECT_TRUE(button && button->IsActiveInTree() && game->IsOnScreen(*button)) << name;
    }
}
