/*
 * Tests the shuffle that rescues a board without a possible move. Each stage runs stabilization,
 * hinting, level stopping and shuffling on a drawn board, and counts the shuffles by their
 * recorded events. Shuffling has to wait for locks and pending actions, must not start when the
 * level is over or no beads exist, and gives way to a placed rocket after four failed attempts.
 */
#include <algorithm>

#include "board/engine/Events.h"
#include "board/engine/Gatherings.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Obstacles.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/CoursePorts.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/MovePorts.h"

namespace {

struct ShufflingStage : BoardStage {
    // With moves at 0 the stop condition is met from the start, which is how a test gets a level
    // that has already ended.
    explicit ShufflingStage(std::string_view drawing, int moves = 9) : BoardStage(drawing) {
        Answer<HintingAnswers, ShufflingAnswers, TilePlacerAnswers, TouchAnswers>();
        Set<StabilizationDetectionSystem, HintingSystem, LevelStoppingSystem, BoardShufflingSystem>();
        auto& stopping = Get<LevelStoppingSystem>();
        stopping.AddGoal(memory.New<SimpleGoalType>(TypeOf<Ice>()), 1);
        stopping.AddStopCondition(memory.New<MovementStopCondition>(Controller(), moves));
    }
    std::size_t Shuffles() const { return services.recorded.Count<ShufflingBoardEvent>(); }
};

}  // namespace

TEST(BoardShufflingTest, ShufflesFreeBeadsUntilAMoveIsPossible) {
    const std::string before = "GRxRY BYRBG RBGYR";
    ShufflingStage stage(before);
    // Covers the R in the lower left corner. The stack under this tile must stay where it is while
    // the free beads change places.
    stage.Put({0, 2}, BoardDrawing::MakeTile('c'));
    const Ptr<TileStack> chained = stage.At({0, 2}).CurrentTileStack();
    const Ptr<TileStack> first = stage.At({0, 0}).CurrentTileStack();
    stage.Start();
    ASSERT_FALSE(stage.Data<PossibleMovesData>().isPossibleMoveAvailable);
    stage.Frame();
    EXPECT_TRUE(stage.Data<InputControlData>().IsLockedBy<ShufflingKeyType>());
    stage.RunUntilRest();

    // The order is random, so more than one shuffle may be needed before a move exists.
    EXPECT_GE(stage.Shuffles(), 1u);
    EXPECT_TRUE(stage.Data<PossibleMovesData>().isPossibleMoveAvailable);
    EXPECT_FALSE(stage.Data<InputControlData>().IsLocked());
    EXPECT_EQ(stage.At({0, 2}).CurrentTileStack(), chained);
    EXPECT_NE(stage.At({0, 0}).CurrentTileStack(), first);
    // The moved stack has to rest exactly on its new square, with no offset left over from the
    // movement.
    EXPECT_EQ(first->Position(), FloatVector2(first->Parent()->Position()));
    std::string after = stage.Drawing();
    EXPECT_EQ(after[2], 'x');
    std::string pieces = before;
    // Index 12 is the first square of the third row: two rows of five letters and two spaces come
    // before it.
    pieces[12] = 'c';
    EXPECT_TRUE(std::is_permutation(after.begin(), after.end(), pieces.begin())) << after;
}

TEST(BoardShufflingTest, WaitsWhileASquareIsLocked) {
    ShufflingStage stage("GRxRY BYRBG RBGYR");
    stage.Start();
    LockState& square = *stage.At({2, 1}).componentCache.lockState;
    square.LockBy<PowerUpSystemKeyType>();
    stage.Frame(5);
    EXPECT_EQ(stage.Shuffles(), 0u);
    square.Release();
    stage.Frame();
    EXPECT_EQ(stage.Shuffles(), 1u);
}

TEST(BoardShufflingTest, WaitsWhileAHammerIsOnItsWay) {
    ShufflingStage stage("GRxRY BYRBG RBGYR");
    // Opens a pending gathering before the systems start; calling the returned delegate completes
    // it.
    const Delegate<> strike = stage.Controller().Shared<Gatherings>().Await({});
    stage.Start();
    stage.Frame(5);
    EXPECT_EQ(stage.Shuffles(), 0u);
    strike();
    stage.Frame();
    EXPECT_EQ(stage.Shuffles(), 1u);
}

TEST(BoardShufflingTest, PlacesARocketAfterFourFailedShuffles) {
    // Neither board can ever hold a row of three, so no shuffle can help. With a single bead the
    // rocket's place is certain; with four only the number of rockets is checked.
    for (const auto& [before, after] : {std::pair("xRx", "xrx"), std::pair("xRR xGG", "")}) {
        ShufflingStage stage(before);
        stage.Start();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Shuffles(), 4u);
        const std::string drawing = stage.Drawing();
        EXPECT_EQ(std::count(drawing.begin(), drawing.end(), 'r'), 1);
        if (*after) EXPECT_EQ(drawing, after);
        EXPECT_TRUE(stage.Data<PossibleMovesData>().isPossibleMoveAvailable);
    }
}

TEST(BoardShufflingTest, DoesNotShuffleWhenTheLevelEnds) {
    ShufflingStage stage("GRxRY BYRBG RBGYR", 0);
    stage.Start();
    stage.Frame(3);
    EXPECT_EQ(stage.Shuffles(), 0u);
}

TEST(BoardShufflingTest, DoesNotShuffleWithoutBeads) {
    ShufflingStage stage("xnx");
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Shuffles(), 0u);
}
