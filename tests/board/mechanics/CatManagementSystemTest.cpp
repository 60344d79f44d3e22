/*
 * Sends a cat along a path, one step for each destroyed cat bead, and checks what it swaps with,
 * hits or eats on the way. CatStage lays the path under the first row and uses the second row for
 * the beads that drive the cat, so its drawings need two rows. Tests that need other systems than
 * those in CatStage::Start register them and call BoardStage::Start. Once the cat has eaten or the
 * path has ended, its system is inactive.
 */
#include "board/engine/GeneralHitActivatingSystem.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

namespace {

// A cat at the left end of the first row, and a path to its right.
struct CatStage : MechanicStage {
    CatStage(std::string_view drawing, int pathLength) : MechanicStage(drawing) {
        Answer<CatAnswers, CatBeadAnswers>();
        Put<Cat>({0, 0}, factories.tiles.CreateCat());
        Ptr<CatPathCell> last;
        for (int x = 0; x < pathLength; ++x) {
            const Ptr<CatPathCell> cell = As<CatPathCell>(factories.cells.CreateCatPathCell());
            At({x, 0}).Push(*cell);
            // Each cell is linked to the one on its right. The last cell gets no next cell, which
            // marks the end of the path.
            if (last) last->SetNextCell(cell);
            last = cell;
        }
    }
    void Start() {
        BoardStage::Start<StabilizationDetectionSystem, GeneralHitActivatingSystem, HitGenerationSystem,
                          HitApplyingSystem, CatManagementSystem, DestructionSystem>();
    }
    // The beads go to row 1 from x = 0 on, so count may not exceed the width of the board. They
    // are all marked before a frame runs, so the cat gets its steps together.
    void DestroyCatBeads(int count) {
        for (int x = 0; x < count; ++x)
            MarkToDestroy(Put<Tile>({x, 1}, factories.tiles.CreateCatColoredBead(TileColor::Red)),
                          Data<DestructionData>());
        RunUntilRest();
    }
};

}  // namespace

TEST(CatManagementSystemTest, CatTakesOneStepPerBeadUntilItHasEaten) {
    CatStage stage(".Gx.. .....", 4);
    stage.Put<CatFood>({3, 0}, stage.factories.tiles.CreateCatFood());
    stage.Start();
    stage.DestroyCatBeads(1);
    EXPECT_EQ(stage.Drawing(), "G?x?. .....") << "cat swaps places with a bead";
    stage.DestroyCatBeads(1);
    EXPECT_EQ(stage.Drawing(), "G?.?. .....") << "cat hits a box that it cannot swap with";
    // One step leads onto the square that the box has left, the next onto the food at x = 3.
    stage.DestroyCatBeads(2);
    EXPECT_EQ(stage.Drawing(), "G..?. .....") << "cat has eaten the food";
    EXPECT_FALSE(stage.Get<CatManagementSystem>().IsActive());
    stage.DestroyCatBeads(1);
    EXPECT_EQ(stage.Drawing(), "G..?. .....");
}

TEST(CatManagementSystemTest, CatDoesNotHitAPieceThatIsBeingDestroyed) {
    CatStage stage("..... .....", 4);
    stage.Answer<StitchBoxAnswers>();
    stage.Put<StitchBox>({1, 0}, stage.factories.tiles.CreateStitchBoxTile(StitchBoxColor::Red, 1));
    stage.Set<GeneralHitActivatingSystem, HitGenerationSystem, HitApplyingSystem, CatManagementSystem, StitchBoxSystem,
              DestructionSystem>();
    stage.BoardStage::Start();
    // One bead goes into the hit on the stitch box and two are left for the steps to x = 1 and x =
    // 2. A second hit on the box while it is being destroyed would use up a step, and the cat
    // would stop at x = 1.
    stage.DestroyCatBeads(3);
    EXPECT_TRUE(QueryUtilities::HasTile<Cat>(stage.At({2, 0})));
}

TEST(CatManagementSystemTest, BeadFlyingToTheCatPreventsLoss) {
    CatStage stage(".... ....", 2);
    stage.Answer<TouchAnswers, GoalGatheringAnswers>();
    stage.Put<CatFood>({1, 0}, stage.factories.tiles.CreateCatFood());
    stage.Set<CatManagementSystem, DestructionSystem, LevelStoppingSystem>();
    auto& stopping = stage.Get<LevelStoppingSystem>();
    stopping.AddGoal(stage.memory.New<SimpleGoalType>(TypeOf<CatFood>()), 1);
    // With a limit of 0 moves the level could be lost from the start. Only the bead that is on its
    // way to the cat holds that back until the food is eaten.
    stopping.AddStopCondition(stage.memory.New<MovementStopCondition>(stage.Controller(), 0));
    MarkToDestroy(stage.Put<Tile>({3, 1}, stage.factories.tiles.CreateCatColoredBead(TileColor::Red)),
                  stage.Data<DestructionData>());
    stage.BoardStage::Start();
    for (int frame = 0; frame < 120 && !stopping.GoalsAreReached(); ++frame) {
        EXPECT_FALSE(stopping.StoppingCause()) << "level is not lost in frame " << frame;
        stage.Frame();
    }
    EXPECT_TRUE(stopping.GoalsAreReached());
}

TEST(CatManagementSystemTest, CatStopsAtTheEndOfAPathWithoutFood) {
    CatStage stage(".... ....", 2);
    stage.Start();
    ExpectError("ends without food");
    // The path has two squares, so the first bead takes the cat to its end and the other two move
    // nothing.
    stage.DestroyCatBeads(3);
    EXPECT_EQ(stage.Drawing(), ".?.. ....");
    EXPECT_FALSE(stage.Get<CatManagementSystem>().IsActive());
}
