/*
 * Tests when a beach ball goes off and what it hits. The stage places a ball of two by two squares
 * on a drawn board and runs the systems for matching, activation, hits and destruction. In each
 * test a red match beside the ball takes red away from it. A ball with no colour left hits the
 * board, unless a lock or a tile on top holds it back.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/model/kinds/ColorCollectors.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/SpecialPorts.h"

namespace {

struct BeachBallStage : BoardStage {
    explicit BeachBallStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers, GoalGatheringAnswers,
               TouchAnswers, BeachBallAnswers>();
    }
    // The ball itself lies on the given square, its upper left one, and three slave tiles that
    // refer to it fill the rest. The position therefore needs a free column to its right and a
    // free row below.
    void PutBall(IntVector2 position, const OrderedSet<TileColor>& colors) {
        Tile& ball = factories.tiles.CreateBeachBallTile(colors);
        Put(position, ball);
        for (IntVector2 offset : {IntVector2{1, 0}, IntVector2{0, 1}, IntVector2{1, 1}})
            Put(position + offset, factories.tiles.CreateSlaveTile(*As<CompositeTile>(ball)));
    }
    void Start() {
        BoardStage::Start<ExplosionActivationGatheringSystem, MatchDetectionSystem, BeachBallActivationSystem,
                          ExplosionActivationSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem,
                          LevelStoppingSystem>();
    }
};

}  // namespace

TEST(BeachBallActivationTest, HitsTheWholeBoardAfterLosingItsLastColor) {
    BeachBallStage stage("RRR.. ..xrG ..GR. xGRlG");
    stage.PutBall({0, 1}, {TileColor::Red});
    stage.Start();
    stage.Frame();  // the match removes the ball's last colour
    // Locked only after the match, so that this one bead is held back from the hit. It is the G
    // that remains in the last drawing.
    ActionUtilites::Lock<WinSequenceKeyType>(*stage.At({4, 3}).CurrentTileStack());
    stage.Frame(2);
    std::vector<float> delays;
    for (const auto& [cellStack, delay] : stage.Data<BeachBallActivationData>().delayedCellStackHits)
        if (cellStack->Position() == IntVector2{0, 1} || cellStack->Position() == IntVector2{4, 2})
            delays.push_back(delay);
    // The delay grows by 0.06 for each step from the ball: (4, 2) is four columns and one row away
    // from (0, 1), which makes five steps.
    EXPECT_EQ(delays, (std::vector{0.0f, 5 * 0.06f}));
    stage.Frame(60);
    EXPECT_EQ(stage.Drawing(), "..... ..... ..... ...lG");
}

TEST(BeachBallActivationTest, WaitsWhileItsSquareIsLocked) {
    BeachBallStage stage("RRR ..B ..B");
    stage.PutBall({0, 1}, {TileColor::Red});
    stage.Start();
    ActionUtilites::Lock<WinSequenceKeyType>(stage.At({0, 1}));
    stage.Frame(30);
    EXPECT_EQ(stage.Drawing(), "... ??B ??B");
    ActionUtilites::Unlock(stage.At({0, 1}));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "... ... ...");
}

TEST(BeachBallActivationTest, WaitsWhileSomethingLiesOnIt) {
    BeachBallStage stage("RRR ..B ..B");
    stage.PutBall({0, 1}, {TileColor::Red});
    // Put after the ball, so it ends up on top and the drawing shows c instead of the ball's
    // question mark.
    stage.Put({0, 1}, BoardDrawing::MakeTile('c'));
    stage.Start();
    stage.Frame(30);
    EXPECT_EQ(stage.Drawing(), "... c?B ??B");
    stage.At({0, 1}).CurrentTileStack()->Pop();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "... ... ...");
}

TEST(BeachBallActivationTest, StaysWhileItHasColors) {
    BeachBallStage stage("RRR ..B ..B");
    // The red match leaves blue, and two blue beads are too few for a match that would remove it.
    stage.PutBall({0, 1}, {TileColor::Red, TileColor::Blue});
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "... ??B ??B");
}
