/*
 * Checks when a swap is kept, taken back or never begun, and how it locks its squares meanwhile.
 * SwappingStage runs input, swap execution, match detection and restoration, and counts the
 * success and failure events. No system here destroys anything, so matched or activated tiles stay
 * in the drawing and show just where the swap left them. Tests ask for swaps after Start and step
 * frames to look inside the animation.
 */
#include "board/engine/Events.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/engine/SwapRestorationSystem.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/MovePorts.h"

namespace {

struct SwappingStage : BoardStage {
    explicit SwappingStage(std::string_view drawing) : BoardStage(drawing) { Answer<SwappingAnswers>(); }

    void Start() { BoardStage::Start<InputSystem, SwapExecutionSystem, MatchDetectionSystem, SwapRestorationSystem>(); }
    std::size_t Successes() const { return services.recorded.Count<SwapSuccessfulEvent>(); }
    std::size_t Failures() const { return services.recorded.Count<SwapFailedEvent>(); }
};

// Stays means one success event and no failure, IsTakenBack the reverse, and NeverStarts neither.
// The last two leave the board as it was, so only the events tell them apart.
enum Outcome { Stays, IsTakenBack, NeverStarts };

}  // namespace

// In the first case red moves from {1, 1} up to {1, 0}, which turns RGR into RRR. A rocket may
// stay on any swap, even onto empty ground, but a rainbow needs a bead or another rainbow as its
// partner.
TEST(SwappingTest, KeepsOnlySwapsThatMatchOrActivate) {
    const struct {
        const char* name;
        const char* before;
        IntVector2 position;
        Direction direction;
        const char* after;
        Outcome outcome;
    } cases[] = {
        {"dragged tile makes a match", "RGR GRB", {1, 1}, Direction::Up, "RRR GGB", Stays},
        {"neighbour of the dragged tile makes a match", "RGR GRB", {1, 0}, Direction::Down, "RRR GGB", Stays},
        {"swap makes no match", "RGB BRG", {0, 0}, Direction::Right, "RGB BRG", IsTakenBack},
        {"explosive is dragged onto a bead", "GrB", {1, 0}, Direction::Right, "GBr", Stays},
        {"bead is dragged onto an explosive", "GrB", {0, 0}, Direction::Right, "rGB", Stays},
        {"bead is dragged onto a rainbow", "*GB", {1, 0}, Direction::Left, "G*B", Stays},
        {"rainbow is dragged onto a lemonade", "*lB", {0, 0}, Direction::Right, "*lB", IsTakenBack},
        {"rainbow is dragged onto a rainbow", "**B", {0, 0}, Direction::Right, "**B", Stays},
        {"bead makes a match on empty ground", "R.R GRB", {1, 1}, Direction::Up, "RRR G.B", Stays},
        {"bead makes no match on empty ground", "R.B", {0, 0}, Direction::Right, "R.B", IsTakenBack},
        {"explosive is dragged onto empty ground", "r.B", {0, 0}, Direction::Right, ".rB", Stays},
        {"rainbow is dragged onto empty ground", "*.B", {0, 0}, Direction::Right, "*.B", IsTakenBack},
        {"dragged tile cannot be swapped", "xRB", {0, 0}, Direction::Right, "xRB", NeverStarts},
        {"neighbour cannot be swapped", "RxB", {0, 0}, Direction::Right, "RxB", NeverStarts},
        {"tile is dragged onto a hole", "R#B", {0, 0}, Direction::Right, "R#B", NeverStarts},
        {"tile is dragged beyond the edge of the board", "RGB", {0, 0}, Direction::Left, "RGB", NeverStarts},
    };
    for (const auto& [name, before, position, direction, after, outcome] : cases) {
        SCOPED_TRACE(name);
        SwappingStage stage(before);
        stage.Start();
        stage.Swap(position, direction);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
        // The comparison with a bool demands exactly one event when it is true and none otherwise.
        EXPECT_EQ(stage.Successes(), outcome == Stays);
        EXPECT_EQ(stage.Failures(), outcome == IsTakenBack);
    }
}

// The wall belongs to the left side of square 1 but has to block both directions. A rocket takes
// part, so without the wall the swap would be kept.
TEST(SwappingTest, DoesNotCrossWalls) {
    SwappingStage stage("GrB");
    stage.At({1, 0}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Left));
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.Swap({1, 0}, Direction::Left);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "GrB");
}

TEST(SwappingTest, LocksBothSquaresUntilAnimationEnds) {
    SwappingStage stage("GrBr");
    stage.Start();
    stage.Swap({1, 0}, Direction::Right);
    // Both swaps want square 2. The first one gets it, and the second is dropped without being
    // tried again later.
    stage.Swap({3, 0}, Direction::Left);  // asks for the same square in the same frame
    stage.Frame();
    EXPECT_TRUE(QueryUtilities::IsLockedBy<SwapExecutionKeyType>(stage.At({1, 0})));
    EXPECT_TRUE(QueryUtilities::IsLockedBy<SwapExecutionKeyType>(*stage.At({2, 0}).CurrentTileStack()));
    // The tiles change places only when the animation ends, so the drawing is still the old one
    // while both squares are locked.
    EXPECT_EQ(stage.Drawing(), "GrBr");
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "GBrr");
    EXPECT_EQ(stage.Successes(), 1u);
    // A match makes its special piece where the last tile came to rest.
    const auto lastRelease = [&stage](int x) {
        return stage.At({x, 0}).CurrentTileStack()->componentCache.lockState->LastReleaseLock();
    };
    // The dragged rocket now lies on square 2 and must be released after the bead it pushed aside,
    // so that it counts as the last to come to rest.
    EXPECT_GT(lastRelease(2), lastRelease(1));
}

// A swap that loses its tile, either midway or before it begins, ends without a success or failure
// event, and its partner stays where it was.
TEST(SwappingTest, SwapIsDroppedWhenItsTileIsDestroyed) {
    SwappingStage stage("GrB");
    stage.Start();
    stage.Swap({1, 0}, Direction::Right);
    stage.Frame();
    stage.At({1, 0}).CurrentTileStack()->Destroy();  // during the swap
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "G.B");

    stage.Swap({0, 0}, Direction::Right);
    stage.At({0, 0}).CurrentTileStack()->Destroy();  // before the swap begins
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..B");
    EXPECT_EQ(stage.Successes() + stage.Failures(), 0u);
}
