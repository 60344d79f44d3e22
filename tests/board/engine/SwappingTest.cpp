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

enum Outcome { Stays, IsTakenBack, NeverStarts };

}  // namespace

TEST(SwappingTest, KeepsSwapsThatAchieveSomething) {
    const struct {
        const char* name;
        const char* before;
        IntVector2 position;
        Direction direction;
        const char* after;
        Outcome outcome;
    } cases[] = {
        {"a match of the moved tile", "RGR GRB", {1, 1}, Direction::Up, "RRR GGB", Stays},
        {"a match of the other tile", "RGR GRB", {1, 0}, Direction::Down, "RRR GGB", Stays},
        {"no match", "RGB BRG", {0, 0}, Direction::Right, "RGB BRG", IsTakenBack},
        {"an explosive", "GrB", {1, 0}, Direction::Right, "GBr", Stays},
        {"a tile onto an explosive", "GrB", {0, 0}, Direction::Right, "rGB", Stays},
        {"a rainbow and a bead", "*GB", {1, 0}, Direction::Left, "G*B", Stays},
        {"a rainbow and what it does not match", "*lB", {0, 0}, Direction::Right, "*lB", IsTakenBack},
        {"two rainbows", "**B", {0, 0}, Direction::Right, "**B", Stays},
        {"a match on empty ground", "R.R GRB", {1, 1}, Direction::Up, "RRR G.B", Stays},
        {"no match on empty ground", "R.B", {0, 0}, Direction::Right, "R.B", IsTakenBack},
        {"an explosive on empty ground", "r.B", {0, 0}, Direction::Right, ".rB", Stays},
        {"a rainbow on empty ground", "*.B", {0, 0}, Direction::Right, "*.B", IsTakenBack},
        {"a tile that cannot be swapped", "xRB", {0, 0}, Direction::Right, "xRB", NeverStarts},
        {"a neighbour that cannot be swapped", "RxB", {0, 0}, Direction::Right, "RxB", NeverStarts},
        {"a hole", "R#B", {0, 0}, Direction::Right, "R#B", NeverStarts},
        {"the edge", "RGB", {0, 0}, Direction::Left, "RGB", NeverStarts},
    };
    for (const auto& [name, before, position, direction, after, outcome] : cases) {
        SCOPED_TRACE(name);
        SwappingStage stage(before);
        stage.Start();
        stage.Swap(position, direction);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
        EXPECT_EQ(stage.Successes(), outcome == Stays);
        EXPECT_EQ(stage.Failures(), outcome == IsTakenBack);
    }
}

TEST(SwappingTest, DoesNotCrossWalls) {
    SwappingStage stage("GrB");
    stage.At({1, 0}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Left));
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.Swap({1, 0}, Direction::Left);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "GrB");
}

TEST(SwappingTest, HoldsBothSquaresUntilTheViewIsDone) {
    SwappingStage stage("GrBr");
    stage.Start();
    stage.Swap({1, 0}, Direction::Right);
    stage.Swap({3, 0}, Direction::Left);  // asks for the same square in the same frame
    stage.Frame();
    EXPECT_TRUE(QueryUtilities::IsLockedBy<SwapExecutionKeyType>(stage.At({1, 0})));
    EXPECT_TRUE(QueryUtilities::IsLockedBy<SwapExecutionKeyType>(*stage.At({2, 0}).CurrentTileStack()));
    EXPECT_EQ(stage.Drawing(), "GrBr");
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "GBrr");
    EXPECT_EQ(stage.Successes(), 1u);
    // A match makes its special piece where the last tile came to rest.
    const auto lastRelease = [&stage](int x) {
        return stage.At({x, 0}).CurrentTileStack()->componentCache.lockState->LastReleaseLock();
    };
    EXPECT_GT(lastRelease(2), lastRelease(1));
}

TEST(SwappingTest, ForgetsTilesThatAreGone) {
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
