/*
 * Plays small drawn boards through the board systems to pin down what a rainbow destroys, when it
 * does so and what it spares. RainbowStage registers the answers to presentation calls and chooses
 * the systems; a test then draws a board, sets off a rainbow by a swap or a direct request, steps
 * frames and compares the drawing. Tiles are put down before Start, while swaps and requests
 * follow it. Nothing here makes tiles fall, so gaps stay where tiles were destroyed.
 */
#include <gmock/gmock.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/Events.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/ExplosionCreationSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/engine/SwapExecutionSystem.h"
#include "board/engine/SwapRestorationSystem.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/MovePorts.h"
#include "tests/support/board/SpecialPorts.h"

namespace {

struct RainbowStage : BoardStage {
    explicit RainbowStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<SwappingAnswers, TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers,
               GoalGatheringAnswers, TouchAnswers, RainbowActivationAnswers>();
    }
    // Hides the base template of the same name, which is why the call inside has to name
    // BoardStage.
    void Start() {
        BoardStage::Start<ExplosionActivationGatheringSystem, RainbowActivationGatheringSystem, InputSystem,
                          SwapExecutionSystem, MatchDetectionSystem, SwapRestorationSystem, RainbowActivationSystem,
                          ExplosionActivationSystem, HitGenerationSystem, HitApplyingSystem, ExplosionCreationSystem,
                          DestructionSystem, LevelStoppingSystem>();
    }
    // The square must hold a tile stack, because the pointer is dereferenced without a test.
    TileStack& TilesAt(IntVector2 position) { return *At(position).CurrentTileStack(); }
    void Request(IntVector2 position) {
        Data<DirectRainbowActivationRequestData>().targets.push_back(TilesAt(position));
    }
    // The flag has to be set before the tile is made, since plain and double rainbows come from
    // the same factory call. It is not reset, so it also applies to rainbows made later on this
    // stage.
    void PutDoubleRainbow(IntVector2 position) {
        factories.isDoubleRainbowActive = true;
        Put(position, factories.tiles.CreateRainbowTile());
    }
};

}  // namespace

TEST(RainbowActivationTest, SwappedRainbowDestroysAllTilesOfItsPartnersKind) {
    const struct {
        const char* name;
        const char* before;
        const char* after;  // after the rainbow on the left was swapped with its right neighbour
    } cases[] = {
        {"rainbow destroys all beads of one colour", "*BGGB GBrBR", "..GG. G.r.R"},
        {"rainbow destroys all nuts", "*nBnG BGnlG", "..B.G BG.lG"},
        {"rainbow stays when swapped with an explosive", "*rBGB RBGRG", ".*BGB .BGRG"},
        {"rainbow stays when swapped with a lemonade", "*lBlG GRBGB", "*lBlG GRBGB"},
        {"rainbow stays when swapped with empty ground", "*.BG RBGR", "*.BG RBGR"},
    };
    for (const auto& [name, before, after] : cases) {
        SCOPED_TRACE(name);
        RainbowStage stage(before);
        stage.Start();
        stage.Swap({0, 0}, Direction::Right);
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
    }
}

// The swap puts a blue bead on square 0 and the rainbow on square 1, and both vanish. The hit on
// square 2 only takes the ice, so its bead is still drawn, while the box on 4 and the locked bead
// on 6 are left alone.
TEST(RainbowActivationTest, HitsIcedBeadsButNotBoxedOrLockedOnes) {
    RainbowStage stage("*BBRBRB");
    stage.Put({2, 0}, BoardDrawing::MakeTile('i'));
    stage.Put({4, 0}, BoardDrawing::MakeTile('x'));
    stage.Start();
    ActionUtilites::Lock<WinSequenceKeyType>(stage.TilesAt({6, 0}));
    stage.Swap({0, 0}, Direction::Right);
    // The lock on square 6 is never released, so the test runs a fixed number of frames instead of
    // waiting for rest.
    stage.Frame(60);
    EXPECT_EQ(stage.Drawing(), "..BRxRB");
}

TEST(RainbowActivationTest, LocksItsTargetsUntilAnimationEnds) {
    RainbowStage stage("*BGB");
    stage.Start();
    stage.Swap({1, 0}, Direction::Left);
    stage.Frame(3);
    EXPECT_TRUE(QueryUtilities::IsLockedBy<RainbowActivateKeyType>(stage.TilesAt({1, 0})));
    EXPECT_TRUE(QueryUtilities::IsLockedBy<RainbowActivateKeyType>(stage.TilesAt({3, 0})));
    EXPECT_EQ(stage.services.recorded.Count<SingleRainbowActivatedEvent>(), 1u);
    // Takes away a target that is already chosen and locked; the activation still has to finish
    // and clear the other tiles.
    stage.TilesAt({3, 0}).Destroy();
    const Tile& rainbow = stage.TilesAt({0, 0}).Top();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..G.");
    EXPECT_TRUE(rainbow.IsDestroyed());
}

// Red is the partner's colour and green the second one. Yellow has three beads just like green,
// yet the expected board keeps all of them.
TEST(RainbowActivationTest, DoubleRainbowAlsoDestroysASecondColor) {
    RainbowStage stage(".RGYYG YGRPRP");
    stage.PutDoubleRainbow({0, 0});
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "...YY. Y..P.P");
}

TEST(RainbowActivationTest, DoubleRainbowSparesRocketMadeOfItsTargets) {
    RainbowStage stage(".RGGBGB YBPYGPY");
    stage.PutDoubleRainbow({0, 0});
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.Frame(3);  // the green beads are chosen now
    // Lifts the green bead between those on columns 2, 3 and 5, which makes four in a row and
    // leaves a rocket on column 4. The rocket stands on a square of chosen beads and must still
    // survive.
    stage.Swap({4, 1}, Direction::Up);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "....r.B YBPYBPY");
}

TEST(RainbowActivationTest, TwoRainbowsClearTheWholeBoard) {
    RainbowStage stage("**GRr #GR.x RGRGG");
    CellStack& farthest = stage.At({4, 2});
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.Frame(4);
    std::vector<float> delays;
    for (const auto& [cellStack, delay] : stage.Data<RainbowActivationData>().delayedCellStackHits)
        if (cellStack == Ptr(farthest)) delays.push_back(delay);
    // The corner is 4 columns and 2 rows away from {0, 0}, so its delay is 6 steps of 0.06. A
    // vector with one element also proves that the square is listed only once.
    EXPECT_EQ(delays, std::vector{6 * 0.06f});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..... #.... .....");
}

TEST(RainbowActivationTest, TwoDoubleRainbowsHitTheBoardTwice) {
    RainbowStage stage("..GG GRBG");
    stage.PutDoubleRainbow({0, 0});
    stage.PutDoubleRainbow({1, 0});
    for (int x = 0; x < 4; ++x) stage.Put({x, 1}, BoardDrawing::MakeTile('x'));
    // A second box on this square absorbs the second hit, so its green bead survives. The other
    // three squares lose their box to the first hit and their bead to the second.
    stage.Put({3, 1}, BoardDrawing::MakeTile('x'));
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".... ...G");
}

// Without a partner either colour may be picked, so both outcomes are accepted. Had the doubled
// request counted twice, blue and green would both be gone.
TEST(RainbowActivationTest, RainbowActivatedWithoutSwapDestroysOneKind) {
    RainbowStage stage("*lBGBGl");
    stage.Start();
    stage.Request({0, 0});
    stage.Request({0, 0});  // it must go off only once
    stage.RunUntilRest();
    EXPECT_THAT(stage.Drawing(), testing::AnyOf(".l.G.Gl", ".lB.B.l"));
}

TEST(RainbowActivationTest, RainbowActivatedWithoutTargetsVanishes) {
    RainbowStage stage("*l*l");
    stage.Start();
    stage.Request({0, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".l*l");
}

// The rocket moves onto empty ground while the rainbow below it takes the only bead. The last
// rainbow is requested two frames later, finds just lemonades, and must still go off.
TEST(RainbowActivationTest, SwapsToEmptyGroundDoNotBlockOtherActivations) {
    RainbowStage stage("r.l *Bl *ll");
    stage.Start();
    stage.Swap({0, 0}, Direction::Right);
    stage.Swap({0, 1}, Direction::Right);
    stage.Frame(2);
    stage.Request({0, 2});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..l ..l .ll");
}
