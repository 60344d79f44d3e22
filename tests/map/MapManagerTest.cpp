/*
 * These tests check which map counts as current, last and unlocked while maps are opened, refused
 * and closed, and that entering a map is announced.
 */
#include "map/MapManager.h"
#include "tests/map/MapStage.h"
#include "tests/support/ExpectedErrors.h"
#include "ui/Events.h"

TEST(MapManagerTest, RemembersTheLastMap) {
    MapStage stage;
    MapManager& maps = *stage.maps->maps;
    // Before any map has been opened, the default map stands in as the last one and is unlocked.
    EXPECT_EQ(maps.GetLastLoadedMapId(), "behestan");
    EXPECT_TRUE(maps.IsMapUnlocked("behestan"));
    EXPECT_FALSE(maps.IsMapUnlocked("test"));
    EXPECT_FALSE(maps.IsInMap());

    stage.Open("test");
    EXPECT_TRUE(maps.IsInMap());
    EXPECT_EQ(maps.CurrentMapId(), "test");
    EXPECT_TRUE(maps.IsMapUnlocked("test"));
    EXPECT_FALSE(stage.maps->items->CurrentMapStateItems().empty());

    // A refused map changes nothing: "test" stays both the current and the last map.
    ExpectError("Requested 'moon' map ID isn't at MapsMetaDatabase");
    EXPECT_FALSE(maps.OpenMap("moon"));
    EXPECT_EQ(maps.CurrentMapId(), "test");
    EXPECT_EQ(maps.GetLastLoadedMapId(), "test");

    stage.manager->CloseCurrentState();
    EXPECT_FALSE(maps.IsInMap());
    EXPECT_TRUE(stage.maps->items->CurrentMapStateItems().empty());

    // A stored name that matches no known map falls back to the default map.
    maps.RestoreLastLoadedMapId("a map of a later version");
    EXPECT_EQ(maps.GetLastLoadedMapId(), "behestan");
}

TEST(MapManagerTest, SendsAnEventWhenAMapIsEntered) {
    MapStage stage;
    std::vector<bool> entered;
    stage.recorded.On<MapEnteredEvent>([&](const MapEnteredEvent& event) { entered.push_back(event.FirstEntering); });
    Waiting waiting;
    for (int i = 0; i < 2; ++i) stage.Open("test").Setup(waiting.Call());
    EXPECT_EQ(waiting.calls, 2);
    static bool isFirst = true;  // counts for the whole program, even if the test is repeated
    // The exchange yields true only on the first run, and the second entry is never the first.
    EXPECT_EQ(entered, (std::vector{std::exchange(isFirst, false), false}));
}
