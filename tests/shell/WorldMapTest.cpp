#include "map/MapManager.h"
#include "tests/support/shell/PlayedClan.h"

TEST_F(ClanTest, TheWayToTheSecondMapIsPointedOut) {
    Start();
    ServiceLocator::Find<MapManager>().SetMapUnlocked("mill");
    const std::string shown = TutorialManager::TutorialShowedString(94);
    store.SetInt(shown, 0);
    Start();
    game->Run(2);
    EXPECT_EQ(store.GetInt(shown, 0), 1);
    game->SavePicture("world-map-tutorial");
    game->Tap("worldMapButton");
    EXPECT_TRUE(Opens("Popup_WorldMap"));
}
