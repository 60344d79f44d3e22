/*
 * Checks that a balloon goes once each of its tied tiles has been hit at least once, even if one
 * of them still stands, and that its system then becomes inactive.
 */
#include "board/mechanics/BalloonsSystem.h"
#include "tests/support/board/MechanicStage.h"

TEST(BalloonsSystemTest, FliesOffWhenEveryWeightWasHitOnce) {
    MechanicStage stage("....");
    BalloonMainTile& balloon = stage.Put<BalloonMainTile>({1, 0}, stage.factories.tiles.CreateBalloonMainTile());
    for (int x : {0, 2}) {
        // The offset is the tied tile's square minus the balloon's: -1 for x = 0 and 1 for x = 2.
        auto& tied = stage.Put<BalloonTiedTile>({x, 0}, stage.factories.tiles.CreateBalloonTiedTile({x - 1, 0}));
        tied.SetLevel(2);
        balloon.AddTiedTiles(tied);
    }
    stage.BoardStage::Start<BalloonsSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem>();
    stage.Hit({{0, 0}, {1, 0}});
    stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".??.");
    stage.BoardStage::Put({1, 0}, BoardDrawing::MakeTile('i'));
    // One hit leaves this tile at level 1 of 2, yet it was the last hit the balloon waited for.
    stage.Hit({{2, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".i?.") << "ice that has covered the balloon stays";
    EXPECT_TRUE(balloon.IsDestroyed());
    EXPECT_TRUE(stage.Controller().IsDeactive<BalloonsSystem>());
}
