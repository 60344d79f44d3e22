/*
 * Checks two pieces with counters: a gas cylinder loses one with each move, and an eight ball
 * loses one and changes colour with each hit.
 */
#include "board/mechanics/EightBallSystem.h"
#include "board/mechanics/GasCylinderCountdownSystem.h"
#include "board/model/components/MatchingProperties.h"
#include "tests/support/board/MechanicStage.h"

namespace {

// The top tile must be an eight ball, since the result of the cast is used unchecked.
const EightBall& BallAt(MechanicStage& stage, IntVector2 position) {
    return *As<EightBall>(QueryUtilities::TopTile(stage.At(position)));
}

TileColor ColorOf(const Tile& tile) { return tile.componentCache.colorComponent->color; }

}  // namespace

TEST(GasCylinderCountdownSystemTest, CountsDownWithEachMove) {
    MechanicStage stage("..");
    const auto put = [&](int x) -> GasCylinder& {
        return stage.Put<GasCylinder>({x, 0}, stage.factories.tiles.CreateGasCylinder(TileColor::Red, 3));
    };
    const GasCylinder& open = put(0);
    const GasCylinder& covered = put(1);
    // Ice over a cylinder must not stop its countdown.
    stage.BoardStage::Put({1, 0}, BoardDrawing::MakeTile('i'));
    stage.Start<GasCylinderCountdownSystem>();
    stage.CountMove();
    // Frames without a move must not count: 3 less two moves is 1.
    stage.Frame(3);
    stage.CountMove();
    EXPECT_EQ(open.CurrentCountdown(), 1);
    EXPECT_EQ(covered.CurrentCountdown(), 1);
}

TEST(EightBallSystemTest, ChangesColorWithEachHitUntilDestroyed) {
    MechanicStage stage("..");
    stage.BoardStage::Put({0, 0}, stage.factories.tiles.CreateEightBall(TileColor::Red, 4));
    // Set leaves the systems unstarted, so the colours can be given to the eight ball system
    // before the first frame.
    stage.Set<HitGenerationSystem, HitApplyingSystem, EightBallSystem, DestructionSystem, TileSourceSystem>();
    // Red is the ball's present colour and green has an amount of 0, so blue is the only choice
    // and the result does not depend on chance.
    stage.Get<EightBallSystem>().Setup({{TileColor::Red, 1}, {TileColor::Blue, 1}, {TileColor::Green, 0}});
    stage.BoardStage::Start();

    stage.Hit({{0, 0}});
    EXPECT_EQ(ColorOf(BallAt(stage, {0, 0})), TileColor::Blue);
    EXPECT_EQ(BallAt(stage, {0, 0}).counter, 3);
    EXPECT_EQ(BallAt(stage, {0, 0}).previousColor, TileColor::Red);
    stage.Get<EightBallSystem>().Setup({{TileColor::Blue, 1}});
    stage.Hit({{0, 0}, {0, 0}});
    EXPECT_EQ(ColorOf(BallAt(stage, {0, 0})), TileColor::Blue) << "ball keeps its colour when the level has no other";
    EXPECT_EQ(BallAt(stage, {0, 0}).counter, 1) << "both hits of one frame count";
    stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..");
}
