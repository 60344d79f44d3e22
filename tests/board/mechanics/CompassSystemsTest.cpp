/*
 * Checks that a compass turns with each move and is destroyed when the neighbour it points at is
 * hit. The stage places the compasses before it starts the systems. Tests then count moves to turn
 * them and hit squares to destroy them, and read the drawing or the directions that the view was
 * told.
 */
#include <gmock/gmock.h>

#include "board/engine/Keys.h"
#include "board/mechanics/CompassDestructionSystem.h"
#include "board/mechanics/CompassRotationSystem.h"
#include "board/model/kinds/Rainbow.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

using enum Direction;
using testing::ElementsAre;

namespace {

struct CompassStage : MechanicStage {
    explicit CompassStage(std::string_view drawing, std::initializer_list<IntVector2> compasses)
        : MechanicStage(drawing) {
        Answer<CompassAnswers>();
        for (IntVector2 position : compasses) BoardStage::Put(position, factories.tiles.CreateCompass());
        BoardStage::Start<HitGenerationSystem, HitApplyingSystem, CompassDestructionSystem, DestructionSystem,
                          CompassRotationSystem>();
    }
};

}  // namespace

TEST(CompassSystemsTest, CompassIsDestroyedWhenItsTargetIsHit) {
    // The compass at (1,1) turns clockwise from up, a quarter for each move. Seven moves are one
    // full turn and three quarters, so it then points left, at (0,1).
    const struct {
        const char* what;
        int moves;
        IntVector2 hit;
        const char* after;
    } cases[] = {
        {"compass points up at first", 0, {1, 0}, "B.R G.Y KPB"},
        {"compass stays when another neighbour is hit", 0, {2, 1}, "BGR G?. KPB"},
        {"compass points right after one move", 1, {2, 1}, "BGR G.. KPB"},
        {"compass points left after seven moves", 7, {0, 1}, "BGR ..Y KPB"},
    };
    for (const auto& each : cases) {
        CompassStage stage("BGR G.Y KPB", {{1, 1}});
        for (int move = 0; move < each.moves; ++move) stage.CountMove();
        stage.Hit({each.hit});
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
    }
}

TEST(CompassSystemsTest, LockedCompassIsDestroyedOnceUnlocked) {
    CompassStage stage("R .", {{0, 1}});
    stage.BoardStage::Put({0, 1}, BoardDrawing::MakeTile('G'));
    stage.At({0, 1}).CurrentTileStack()->Pop();
    // The compass points up at (0,0), so the hit there dooms it, but the lock must hold the
    // destruction back.
    LockState& lock = *stage.At({0, 1}).componentCache.lockState;
    lock.LockBy<HoneySystemKeyType>();
    stage.Hit({{0, 0}});
    stage.Frame(5);
    EXPECT_EQ(stage.Drawing(), ". ?");
    // The ice is now the top tile, so the delayed destruction has to remember the compass itself
    // and not take whatever lies on top.
    stage.BoardStage::Put({0, 1}, BoardDrawing::MakeTile('i'));
    lock.Release();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ". i") << "ice that has covered the compass stays";
}

TEST(CompassSystemsTest, CompassDoesNotTurnWhileARainbowIsActive) {
    CompassStage stage("*. ..", {{1, 0}});
    const Ptr<Rainbow> rainbow = As<Rainbow>(QueryUtilities::TopTile(stage.At({0, 0})));
    stage.Data<RainbowActivationData>().activeRainbowes.insert(rainbow);
    stage.CountMove();
    stage.CountMove();
    const CompassAnswers& view = stage.Port<CompassAnswers>();
    EXPECT_TRUE(view.directions.empty());
    MarkToDestroy(*rainbow, stage.Data<DestructionData>());
    stage.Data<RainbowActivationData>().activatedRainbowCellStacks.push_back(stage.At({0, 1}));  // the rainbow fell
    stage.Frame();
    // Both turns that were held back are made up for in a single frame, one after the other: up to
    // right, then right to down.
    EXPECT_THAT(view.directions, ElementsAre(Right, Down));
    // This hits the compass's own square, which removes it as well.
    stage.Hit({{1, 0}});
    stage.CountMove();
    EXPECT_EQ(view.compassCount, 0u);
}
