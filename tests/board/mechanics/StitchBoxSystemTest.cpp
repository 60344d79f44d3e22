/*
 * Checks that destroying one stitch box also destroys the boxes linked to it, one after the other,
 * while an unlinked box stays.
 */
#include "board/mechanics/StitchBoxSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

TEST(StitchBoxSystemTest, DestroyedBoxDestroysAllConnectedBoxes) {
    MechanicStage stage("......");
    stage.Answer<StitchBoxAnswers>();
    std::vector<StitchBox*> boxes;
    // Box 1 is made with 1 and the others with 2, so a single hit destroys box 1 but box 4 needs
    // two.
    for (int x = 0; x < 5; ++x)
        boxes.push_back(&stage.Put<StitchBox>(
            {x, 0}, stage.factories.tiles.CreateStitchBoxTile(StitchBoxColor::Red, x == 1 ? 1 : 2)));
    // Links both ways form the chain 0-1-2-3, so box 3 is reached only through box 2. Box 4 has no
    // link.
    for (int x = 0; x < 3; ++x) {
        boxes[x]->connectedTiles.Add(*boxes[x + 1], Direction::Right);
        boxes[x + 1]->connectedTiles.Add(*boxes[x], Direction::Left);
    }
    stage.Start<StitchBoxSystem>();
    stage.Hit({{4, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?????.");
    stage.Hit({{1, 0}});
    stage.Frame(3);
    EXPECT_EQ(stage.Drawing(), "?????.") << "connected boxes are destroyed one after the other";
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "....?.");
    stage.Hit({{4, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "......");
    EXPECT_TRUE(stage.Controller().IsDeactive<StitchBoxSystem>());
}
