#include "board/model/config/AttachmentItems.h"
#include "board/model/config/ColorChances.h"
#include "board/model/config/LevelFile.h"
#include "board/model/config/TileItems.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/LevelTest.h"

namespace {

using LevelFileTest = LevelTest;

// The written level is compared with this text character by character, so line breaks, aligned
// columns, the final newline and the absence of fields left at their defaults all matter.
const char* const Written = R"({
    "levelConfig": {
        "maxMove": 20,
        "goals": [{"goalType": "Zoror3.Game.Gameplay.Tiles.Ice", "color": "None", "goalAmount": 2}]
    },
    "boardWidth": 2,
    "cells": [
        {"cItemsArr": ["Ground", "Entrance"], "itemsArr": ["BeadRed"]}, {"cItemsArr": ["Ground"]},
        {"cItemsArr": ["Ground"], "itemsArr": ["BeadBlue", "Ice1"]},    {"cItemsArr": ["River"], "haveBoat": true}
    ]
}
)";

}  // namespace

TEST_F(LevelFileTest, WritesALevelAsItWasRead) {
    const JsonResult result = ReadLevel(Written, catalogue, level);
    EXPECT_TRUE(result) << result.Text();
    // The height is not in the text: it follows from four cells on a width of 2.
    EXPECT_EQ(level.Height(), 2);
    EXPECT_EQ(level.cells[2].itemsArr[1].Get()->GetItemType(), ItemType::IceItem);
    EXPECT_EQ(WriteLevel(level), Written);
}

TEST_F(LevelFileTest, ReportsProblemsWithFieldAndLine) {
    const JsonResult result = ReadLevel(R"({
        "levelConfig": {"difficultyLevel": "Easy", "colorChances": [{"color": 5, "wieght": 2}]},
        "vacuumCleanerDynamicConfigs": [{"cellIndex": 3}],
        "cells": [
            {"cItemsArr": ["Ground"]}, {"cItemsArr": ["Grund"]}
        ]})",
                                        catalogue, level);
    ASSERT_EQ(result.problems.size(), 2u);
    EXPECT_EQ(result.problems[0].field, "levelConfig.difficultyLevel");
    EXPECT_EQ(result.problems[1].field, "cells[1].cItemsArr[0]");
    EXPECT_EQ(result.problems[1].line, 5);
    EXPECT_EQ(result.problems[1].message, "there is no item \"Grund\"");
    EXPECT_EQ(level.vacuumCleanerBoardSpecificConfigs.at(0).cellIndex, 3);  // read from its former key
    // The number 5 was accepted as a colour and read as Red, with the weight 2 taken from the key
    // as the format spells it.
    EXPECT_EQ(ExtractGenerationChancesFrom(level).at(TileColor::Red), 2);
}

// The second load returns the same object, so changes to a loaded level are seen by everyone who
// loads it. A level that does not exist gives null with no error expected, while unreadable text
// is also reported.
TEST_F(LevelFileTest, CatalogueLoadsEachLevelOnce) {
    services.assets.texts["levels/test"] = Written;
    services.assets.texts["levels/broken"] = "{";
    LevelCatalogue levels;
    const Ptr<BoardConfig> found = levels.Load("levels/test");
    EXPECT_EQ(found->name, "test");
    EXPECT_EQ(levels.Load("levels/test"), found);
    EXPECT_FALSE(levels.Load("levels/none"));
    ExpectError("levels/broken");
    EXPECT_FALSE(levels.Load("levels/broken"));
}

// The limits outrank each other: the level's 30 gives way to the server's 35, and that to the 25
// of an active challenge. Activating does nothing while no challenge count is set.
TEST_F(LevelFileTest, ChallengeIsPlayedOnlyOnce) {
    level.levelConfig.maxMove = 30;
    level.TrySetChallengeLevelActive();
    EXPECT_EQ(level.GetLevelMaxMove(), 30);
    level.serverMaxMove = 35;
    EXPECT_EQ(level.GetLevelMaxMove(), 35);
    level.challengeLevelConfig.challengeMoveCount = 25;
    level.TrySetChallengeLevelActive();
    EXPECT_EQ(level.GetLevelMaxMove(), 25);
    EXPECT_EQ(WriteLevel(level).find("35"), std::string::npos);  // the server's number is not written

    level.SetChallengeLevelPlayed();
    EXPECT_TRUE(services.store.HasKey("ChallengeLevelPlayed_test"));
    // The stored mark keeps the challenge from starting again and switches the running one off, so
    // the server's number counts once more.
    level.TrySetChallengeLevelActive();
    EXPECT_EQ(level.GetLevelMaxMove(), 35);
    // The mark carries the level's name, so another level still has its challenge.
    BoardConfig other;
    other.name = "other";
    other.challengeLevelConfig.challengeMoveCount = 25;
    EXPECT_TRUE(other.HasChallengeLevel());
}

// The bad item must be planted before the catalogue is made, as that is when items are read. The
// other items are still loaded.
TEST_F(LevelFileTest, InvalidItemIsReportedAndLeftOut) {
    services.assets.texts["board/items/RopeNowhere"] = R"({"$type": "RopeConfig", "level": 1})";
    ExpectError("board/items/RopeNowhere: Direction None is not supported");
    const ItemCatalogue items;
    EXPECT_FALSE(items.Find("RopeNowhere"));
    EXPECT_TRUE(items.Find("RopeLeft1"));
}

TEST_F(LevelFileTest, ItemsHaveTheirDefaultsAndTypes) {
    EXPECT_EQ(IvySackConfig().level, 2);
    EXPECT_EQ(CoconutConfig().level, 0);
    EXPECT_EQ(RocketBoxConfig().GetItemType(), ItemType::Butterfly);
    // A rope has an item type only for the placements that exist as items. Up is not one of them,
    // so asking throws.
    RopeConfig rope;
    rope.placement = GridPlacement::Up;
    EXPECT_THROW(rope.GetItemType(), std::logic_error);
    // Builds every item of the catalogue once in cell 0. The 3 by 3 ground gives large pieces room
    // to the right and below, and a tile stack must appear exactly when the item is a tile.
    for (const auto& item : catalogue.All()) {
        SCOPED_TRACE(item->id);
        const bool isTile = !IsCellLayer(item->GetItemType());
        level.boardWidth = 3;
        level.cells.assign(9, {{}, Items("Ground")});
        (isTile ? level.cells[0].itemsArr : level.cells[0].cItemsArr).push_back(*item);
        // The builder does not support this item and would log an error.
        if (item->id == "LemonadeEnter") continue;
        GameBoardCreator creator(level);
        EXPECT_EQ(creator.Create().ArrbitrayCellStackArray()[0].HasTileStack(), isTile);
    }
}
