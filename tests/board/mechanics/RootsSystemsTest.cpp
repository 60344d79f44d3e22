/*
 * Checks how roots spread along a one-row board, wither and spread again. The stage puts a roots
 * head facing right on the first square and starts the systems for rest detection, hits,
 * destruction and growth together. Each test then counts moves or hits squares and compares the
 * drawing, in which roots show as '?'.
 */
#include "board/mechanics/RootsDestructionSystem.h"
#include "board/mechanics/RootsGrowSystem.h"
#include "tests/support/board/GrowthPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct RootsStage : MechanicStage {
    explicit RootsStage(std::string_view drawing) : MechanicStage(drawing) {
        Answer<RootsGrowAnswers, RootsDestructionAnswers>();
        Put<Roots>({0, 0}, factories.tiles.CreateRootsTile(Direction::Right));
    }
    void Start() {
        BoardStage::Start<StabilizationDetectionSystem, HitGenerationSystem, HitApplyingSystem, RootsDestructionSystem,
                          DestructionSystem, RootsGrowSystem>();
    }
    // Lets the board come to rest after the move, so the returned drawing shows the finished
    // growth.
    std::string AfterMove() {
        CountMove();
        RunUntilRest();
        return Drawing();
    }
};

}  // namespace

TEST(RootsSystemsTest, RootsGrowOnceAMoveAndWitherAsAWhole) {
    RootsStage stage(".RGBY");
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?RGBY");
    EXPECT_EQ(stage.AfterMove(), "??GBY");
    EXPECT_EQ(stage.AfterMove(), "???BY");
    EXPECT_EQ(stage.AfterMove(), "????Y");
    // Square 2 is in the middle of the body, yet squares 1 to 3 all wither and show R, G and B
    // again. Only the head stays, so the next move grows from square 1.
    stage.Hit({{2, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?RGBY") << "beads below the withered roots stay";
    EXPECT_EQ(stage.AfterMove(), "??GBY");
}

TEST(RootsSystemsTest, WitheringRootsKeepTheLocksOfOtherSystems) {
    RootsStage stage(".RG");
    stage.Start();
    ASSERT_EQ(stage.AfterMove(), "??G");
    stage.Hit({{1, 0}});
    LockState& freed = *stage.At({1, 0}).CurrentTileStack()->componentCache.lockState;
    // Two frames free the lock while the withering may still go on. The test then takes it with a
    // foreign key, which the rest of the withering must not release.
    stage.Frame(2);
    ASSERT_TRUE(freed.IsFree());
    freed.LockBy<IceMakerPopingKeyType>();
    stage.Frame(60);
    EXPECT_TRUE(freed.IsLockedBy<IceMakerPopingKeyType>());
}

TEST(RootsSystemsTest, LevelCanStartWithGrownRoots) {
    RootsStage stage(".RGB");
    // With the head on 0 and bodies on 1 and 2, the next growth has to continue at square 3.
    for (int x : {1, 2}) stage.Put<RootsBody>({x, 0}, stage.factories.tiles.CreateRootsBodyTile(Direction::Right));
    stage.Start();
    const RootsGrowAnswers& port = stage.Port<RootsGrowAnswers>();
    EXPECT_EQ(port.grownHeads, 0) << "head growth is not shown before the first frame";
    stage.Frame(2);
    EXPECT_EQ(port.grownHeads, 1);
    EXPECT_EQ(stage.AfterMove(), "????");
    stage.Hit({{0, 0}, {0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "????") << "hits do not harm the head";
}

TEST(RootsSystemsTest, BlockedRootsGrowOnceTheWayIsFree) {
    RootsStage stage(".xG");
    stage.Start();
    EXPECT_EQ(stage.AfterMove(), "?xG");
    // The move was already counted while 'x' blocked the way. No second move follows, so the
    // growth still owed must happen as soon as a bead replaces the obstacle.
    stage.At({1, 0}).CurrentTileStack()->Destroy();
    stage.Put<Tile>({1, 0}, stage.factories.tiles.CreateCleanColoredBeadTile(TileColor::Red));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "??G");

    RootsStage walled(".RG");
    // The wall stands on the left side of square 1, between the head and the bead, so a free bead
    // alone is not enough for growth.
    walled.At({1, 0}).Attach(walled.factories.attachments.CreateWall(GridPlacement::Left));
    walled.Start();
    EXPECT_EQ(walled.AfterMove(), "?RG");
}
