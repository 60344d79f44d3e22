/*
 * Fills a vacuum cleaner in two portions and follows its view from the gauge through the start to
 * its disappearance, after which the board must come to rest without it.
 */
#include <gtest/gtest.h>

#include "tests/board/view/PlayedLevel.h"

TEST(VacuumCleanerTest, DrivesOffOnceItsTankIsFull) {
    PlayedLevel game(Stage::Show::Pictures);
    DrawnLevel level(game.level.items, "..... ..... .....");
    level.cells[5].itemsArr = {*game.level.items.Find("VacuumCleanerRed")};
    // Index 5 is the leftmost square of the middle row of five, so the cleaner has the row ahead
    // of it.
    VacuumCleanerBoardSpecificConfig& config = level.vacuumCleanerBoardSpecificConfigs.emplace_back(5);
    config.targetAmount = 8;
    config.direction = Direction::Right;
    game.PlayForever(std::move(level));
    const auto cleaner = QueryUtilities::FindFirstTileInBoard<VacuumCleaner>(game.level.controller->GetGameBoard());
    Node& view = PresenterOf(*cleaner)->GetNode();
    const auto fill = [&view](std::string_view image) { return view.FindNode(image)->Get<Image>()->FillAmount(); };

    cleaner->IncreaseFill(2);
    EXPECT_FLOAT_EQ(fill("fillImage1"), 0.25f);
    EXPECT_GT(fill("fillImage2"), 0.25f);
    game.SavePicture("vacuum-1-fills");

    EXPECT_TRUE(view.FindNode("tank")->IsActive());
    // 2 + 6 reaches the target of 8, and the tank vanishes without a frame in between.
    cleaner->IncreaseFill(6);
    EXPECT_FALSE(view.FindNode("tank")->IsActive());
    game.Run(0.3f);
    game.SavePicture("vacuum-2-starts");
    game.Run(0.35f);
    game.SavePicture("vacuum-3-drives");
    float size = 1;
    // Keeps the size from the last frame in which the view existed.
    for (; PresenterOf(*cleaner); game.Step()) size = view.Scale().x;
    EXPECT_LT(size, 0.5f) << "vacuum cleaner shrinks away instead of vanishing within one frame";
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
    EXPECT_FALSE(PresenterOf(*cleaner));
}
