/*
 * Checks that a closed river carries its tiles one square along per move, that a Louie on it stops
 * only that river, and that a river without a loop is reported and stands still. The last test
 * follows the growth of lily pad buds instead. Rivers must be added before Start(), since the
 * systems look at their links from then on.
 */
#include "board/engine/ActionUtilites.h"
#include "board/mechanics/LilyPadBudGrowthSystem.h"
#include "board/mechanics/LouieSystem.h"
#include "board/mechanics/RiverBlockageDetectionSystem.h"
#include "board/mechanics/RiverMovementSystem.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/WaterPorts.h"

namespace {

// The river flows through the squares in the given order, and from the last back to the first if it is a loop.
struct FlowStage : MechanicStage {
    explicit FlowStage(std::string_view drawing) : MechanicStage(drawing) { Answer<RiverAnswers>(); }
    // Creates the cells first and links them afterwards, because a cell can only point to one that
    // exists. A loop needs at least one position, as back() and front() are undefined on an empty
    // vector.
    void AddRiver(const std::vector<IntVector2>& positions, bool isLoop = true) {
        std::vector<Ptr<RiverCell>> cells;
        for (IntVector2 position : positions) {
            cells.push_back(As<RiverCell>(factories.cells.CreateRiverCell(false)));
            At(position).Push(*cells.back());
            At(position).Attach(factories.attachments.CreateLilyPad());
        }
        for (std::size_t i = 0; i + 1 < cells.size(); ++i) cells[i]->SetNextRiverCell(cells[i + 1]);
        if (isLoop) cells.back()->SetNextRiverCell(cells.front());
    }
    void Start() { MechanicStage::Start<LouieSystem, RiverBlockageDetectionSystem, RiverMovementSystem>(); }
    std::string AfterMove() {
        CountMove();
        RunUntilRest();
        return Drawing();
    }
};

}  // namespace

TEST(RiverSystemsTest, ClosedLoopCarriesItsTilesOneCellPerMove) {
    FlowStage stage("RGB Y.P BYR");
    stage.AddRiver({{0, 0}, {1, 0}, {1, 1}, {0, 1}});
    stage.Start();
    // Empty squares travel too: the gap moves from (1, 1) to (0, 1) while yellow goes up to (0,
    // 0).
    EXPECT_EQ(stage.AfterMove(), "YRB .GP BYR");
    EXPECT_EQ(stage.AfterMove(), ".YB GRP BYR");
    // Lily pads belong to the squares and do not drift with the tiles.
    EXPECT_TRUE(stage.At({0, 0}).HasAttachment<LilyPad>());
}

// Hits may unlock the squares of a river while it moves.
TEST(RiverSystemsTest, RiverUnlockedWhileMovingMovesOnlyOneCell) {
    FlowStage stage("RGB Y.P BYR");
    stage.AddRiver({{0, 0}, {1, 0}, {1, 1}, {0, 1}});
    stage.Start();
    // The move is counted first, then frames run until the river has locked its squares, so that
    // the unlocking below falls into the middle of the flow.
    stage.CountMove();
    while (QueryUtilities::IsFree(stage.At({0, 0}))) stage.Frame();
    for (CellStack& square : stage.board.leftToRightTopDownCellStackArray) ActionUtilites::FullyUnlock(square);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "YRB .GP BYR");
}

TEST(RiverSystemsTest, LouieStopsItsRiverUntilDestroyed) {
    FlowStage stage("R.Y BGP");
    stage.AddRiver({{0, 0}, {1, 0}});
    stage.AddRiver({{0, 1}, {1, 1}});
    stage.Put<Louie>({1, 0}, stage.factories.tiles.CreateLouieTile(1));
    stage.Start();
    // The upper river stands still, while the lower one has two squares and so swaps its beads.
    // After the hit both flow, and the lower beads are back where they began.
    EXPECT_EQ(stage.AfterMove(), "R?Y GBP");
    stage.Hit({{1, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.AfterMove(), ".RY BGP");
}

TEST(RiverSystemsTest, RiverWithoutClosedLoopDoesNotFlow) {
    FlowStage stage("RG. BYP");
    stage.AddRiver({{0, 0}, {1, 0}}, false);
    // The error has to be announced before Start(), which is where the links are checked.
    ExpectError("is no closed loop");
    stage.Start();
    EXPECT_EQ(stage.AfterMove(), "RG. BYP");
    EXPECT_TRUE(stage.Controller().IsDeactive<RiverMovementSystem>());
}

TEST(RiverSystemsTest, BudsGrowWhenHitAndShrinkOtherwise) {
    FlowStage stage("RG.");
    stage.At({2, 0}).Push(stage.factories.cells.CreateRiverCell(false));
    CellAttachment& attachment = stage.factories.attachments.CreateLilyPadBud(0);
    stage.At({2, 0}).Attach(attachment);
    LilyPadBud& bud = *As<LilyPadBud>(attachment);
    CellAttachment& grown = stage.factories.attachments.CreateLilyPadBud(2);
    stage.At({1, 0}).Attach(grown);
    // The base class is named because the fixture's own Start() would start the river systems
    // instead.
    stage.MechanicStage::Start<LilyPadBudGrowthSystem>();
    // Runs one frame with the given number of hits and moves and returns the level after it. Hits
    // are entered for the top cell of the square, not for the bud attached there.
    const auto hit = [&](int times, int moves) {
        for (int i = 0; i < times; ++i)
            stage.Data<AppliedHitsData>().cellsStartedBeingHit.push_back(stage.At({2, 0}).Top());
        stage.Data<UserMovementData>().moves = moves;
        stage.Frame();
        return bud.GrowthLevel();
    };
    // A hit in the same frame as a move keeps the bud from shrinking. Without a move it holds its
    // level, and a move without a hit takes it from 1 to 0.
    EXPECT_EQ(hit(1, 1), 1);
    EXPECT_EQ(hit(0, 0), 1);
    EXPECT_EQ(hit(0, 1), 0);
    EXPECT_EQ(hit(2, 0), 2);
    EXPECT_EQ(hit(0, 1), 2);
    EXPECT_TRUE(As<LilyPadBud>(grown)->IsFullyGrown()) << "bud that starts fully grown does not shrink";
}
