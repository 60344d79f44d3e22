/*
 * Checks which hint the board offers the player and when. Each test draws a board, starts the
 * detection of rest and the hinting system, and calls Hint, which runs one frame and turns the
 * shown hint into text. IsMoveKnown runs no frame, so it tells the state left by the last Hint
 * call. Squares are written as x,y from 0,0 at the top left of the drawing, with y growing
 * downwards.
 */
#include <fmt/format.h>

#include "board/engine/Keys.h"
#include "board/engine/StabilizationDetectionSystem.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/MovePorts.h"

namespace {

std::string At(Ptr<CellStack> cellStack) {
    return fmt::format("{},{}", cellStack->Position().x, cellStack->Position().y);
}

// std::visit needs a matching overload for each type the hint can hold, and all of them must
// return the same type.
struct HintWriter {
    std::string operator()(const EmptyHint&) const { return "empty"; }
    std::string operator()(const ActivationHint& hint) const { return "tap " + At(hint.target); }
    std::string operator()(const MoveHint& hint) const { return At(hint.origin) + " to " + At(hint.destination); }
    std::string operator()(const MatchHint& hint) const {
        std::string text = At(hint.origin) + " to " + At(hint.destination) + " with";
        for (Ptr<CellStack> matched : hint.otherMatchedCellStacks) text += " " + At(matched);
        return text;
    }
};

struct HintingStage : BoardStage {
    explicit HintingStage(std::string_view drawing) : BoardStage(drawing) { Answer<HintingAnswers>(); }
    void Start() { BoardStage::Start<StabilizationDetectionSystem, HintingSystem>(); }
    std::string Hint() {
        Frame();
        const auto& shown = Controller().GetPresentationHandler<HintingAnswers>()->hint;
        return shown ? std::visit(HintWriter(), *shown) : "none";
    }
    bool IsMoveKnown() { return Data<PossibleMovesData>().isPossibleMoveAvailable; }
};

}  // namespace

// In RRBR the bead at 3,0 would move to 2,0 and line up with 1,0 and 0,0. In rGYB RRBR the match
// in the bottom row comes before the special piece at 0,0, since the lower row has precedence.
TEST(HintingTest, FindsTheFirstMoveFromTheBottomLeft) {
    const struct {
        const char* name;
        const char* board;
        const char* hint;
    } cases[] = {
        {"no move is possible", "RGB BRG GBR", "none"},
        {"fourth bead joins two others", "RRBR", "3,0 to 2,0 with 1,0 0,0"},
        {"first bead joins two others", "RBRR", "0,0 to 1,0 with 2,0 3,0"},
        {"bead from above joins two others", "GRG RBR", "1,0 to 1,1 with 2,1 0,1"},
        {"bead from the side completes a column", "GR RB GR", "0,1 to 1,1 with 1,2 1,0"},
        {"bead completes a column and a row", "BBRB GYBG YGBY", "3,0 to 2,0 with 2,1 2,2 1,0 0,0"},
        {"a match left of a special piece", "RRBRr", "3,0 to 2,0 with 1,0 0,0"},
        {"a special piece walled in by boxes", "xrx", "tap 1,0"},
        {"a match in a row below a special piece", "rGYB RRBR", "3,1 to 2,1 with 1,1 0,1"},
        {"a rainbow with its upper neighbour first", "xGx B*Y xRx", "1,1 to 1,0"},
        {"a rainbow without a partner", "x*x", "none"},
        {"bead cannot swap with a box", "RRxR", "none"},
    };
    for (const auto& [name, board, hint] : cases) {
        SCOPED_TRACE(name);
        HintingStage stage(board);
        stage.Start();
        EXPECT_EQ(stage.Hint(), hint);
        // hint is a const char*, so comparing it directly with the literal would compare addresses
        // instead of text.
        EXPECT_EQ(stage.IsMoveKnown(), std::string(hint) != "none");
    }
}

TEST(HintingTest, DoesNotHintAtMovesAcrossWalls) {
    HintingStage stage("RRBR *BYG");
    // Without walls three swaps would be possible: 3,0 with 2,0 for a row of R, and the rainbow at
    // 0,1 with the square above it or the one to its right. Each wall closes one of these edges.
    stage.At({3, 0}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Left));
    stage.At({0, 0}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Down));
    stage.At({1, 1}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Left));
    stage.Start();
    EXPECT_EQ(stage.Hint(), "none");
}

TEST(HintingTest, ShowsTheHintOnlyWhileTheBoardRests) {
    HintingStage stage("RRBR");
    stage.Start();
    LockState& lock = *stage.At({0, 0}).CurrentTileStack()->componentCache.lockState;
    lock.LockBy<PhysicsKeyType>();
    EXPECT_EQ(stage.Hint(), "none");
    lock.Release();
    EXPECT_NE(stage.Hint(), "none");
    // A hint is on show by now, so this covers taking it back, while the first lock covered not
    // showing one at all.
    lock.LockBy<PhysicsKeyType>();
    EXPECT_EQ(stage.Hint(), "none");
    EXPECT_FALSE(stage.IsMoveKnown());
}

TEST(HintingTest, DropsTheHintWhenItsTileChanges) {
    HintingStage stage("RRBR GYGY");
    stage.Start();
    EXPECT_NE(stage.Hint(), "none");
    // 3,0 holds the bead that the hint would move. The test locks nothing here, so the hint has to
    // go because of the new tile, and RRBP offers no other move.
    BoardDrawing::PutTile(stage.At({3, 0}), BoardDrawing::MakeTile('P'));
    EXPECT_EQ(stage.Hint(), "none");
    EXPECT_FALSE(stage.IsMoveKnown());
}

TEST(HintingTest, ShowsAManuallySetHint) {
    HintingStage stage("RGB");
    stage.Start();
    EXPECT_EQ(stage.Hint(), "none");
    // RGB has no move of its own, yet a manual hint counts as a known move until {} takes it back.
    stage.Get<HintingSystem>().SetManualHint(EmptyHint());
    EXPECT_EQ(stage.Hint(), "empty");
    EXPECT_TRUE(stage.IsMoveKnown());
    stage.Get<HintingSystem>().SetManualHint({});
    EXPECT_EQ(stage.Hint(), "none");
    EXPECT_FALSE(stage.IsMoveKnown());
}
