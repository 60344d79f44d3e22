/*
 * Checks the life of ladybugs: they climb one square per move by changing places with the tile
 * above, leave from the top row or on a sink, and new ones arrive within limits. The fixture
 * places ladybugs first and starts the systems later, so that tests can still add attachments.
 * LadyBugAnswers counts the arrivals.
 */
#include "board/mechanics/LadyBugDestructionSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/mechanics/LadyBugMovementSystem.h"
#include "tests/support/board/GrowthPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct LadyBugStage : MechanicStage {
    LadyBugStage(std::string_view drawing, std::initializer_list<IntVector2> ladyBugs) : MechanicStage(drawing) {
        Answer<LadyBugAnswers>();
        for (IntVector2 position : ladyBugs) Put<LadyBug>(position, factories.tiles.CreateLadyBugTile());
    }
    void Start(int inLevelMax, int inBoardMax) {
        Set<StabilizationDetectionSystem, LadyBugDestructionSystem, DestructionSystem, LadyBugGenerationSystem,
            LadyBugMovementSystem>();
        // The generation system has to be set before it can be given its limits, and it gets them
        // before the board starts.
        Get<LadyBugGenerationSystem>().SetInBoardData(inLevelMax, inBoardMax);
        BoardStage::Start();
    }
    std::string AfterMove() {
        CountMove();
        RunUntilRest();
        return Drawing();
    }
};

}  // namespace

TEST(LadyBugSystemsTest, LadyBugsClimbAndFlyAwayAtTheTop) {
    LadyBugStage stage("RG .B .Y", {{0, 1}, {0, 2}});
    stage.Start(0, 0);
    // Both ladybugs climb one square and the red bead ends up below them. On the next move the
    // upper one flies off and leaves (0, 0) empty, which keeps the lower one in place.
    EXPECT_EQ(stage.AfterMove(), "?G ?B RY");
    EXPECT_EQ(stage.AfterMove(), ".G ?B RY") << "ladybug below an empty square does not climb";
}

TEST(LadyBugSystemsTest, MovedLadyBugSkipsItsNextClimb) {
    LadyBugStage stage("RG .B", {{0, 1}});
    stage.Start(0, 0);
    // The swap puts the ladybug at (1, 1). The first move after it leaves the ladybug there, and
    // the second lets it change places with the green bead above.
    ActionUtilites::SwapTileStacksOf(stage.At({0, 1}), stage.At({1, 1}));
    EXPECT_EQ(stage.AfterMove(), "RG B?");
    EXPECT_EQ(stage.AfterMove(), "R? BG");
}

TEST(LadyBugSystemsTest, LadyBugOnASinkIsCollected) {
    LadyBugStage stage("RG .B", {{0, 1}});
    stage.At({0, 1}).Attach(stage.factories.attachments.CreateLemonadeSink());
    stage.Start(0, 0);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "RG .B");
}

TEST(LadyBugSystemsTest, NewLadyBugsComeWithinTheLevelsLimits) {
    LadyBugStage stage("RGRGR GRGRG RGRGR GRGRG", {});
    stage.At({0, 0}).Attach(stage.factories.attachments.CreateLadyBugPreventer());
    stage.Start(3, 2);
    stage.AfterMove();
    EXPECT_EQ(stage.Port<LadyBugAnswers>().arrived, 2);
    stage.AfterMove();
    EXPECT_LE(stage.Port<LadyBugAnswers>().arrived, 4);
    const std::string drawing = stage.Drawing();
    // Beads are drawn as letters, so a '?' here is a ladybug, and no more than two may be on the
    // board at once.
    EXPECT_LE(std::count(drawing.begin(), drawing.end(), '?'), 2);
}

TEST(LadyBugSystemsTest, NewLadyBugSparesTileThatFellOntoItsTarget) {
    LadyBugStage stage("RG", {});
    // With (1, 0) ruled out, (0, 0) is the only square a new ladybug can choose.
    stage.At({1, 0}).Attach(stage.factories.attachments.CreateLadyBugPreventer());
    stage.Start(1, 1);
    stage.CountMove();
    while (stage.Port<LadyBugAnswers>().arrived == 0) stage.Frame();
    // The ladybug is already on its way, so the tile it was meant to replace is exchanged under
    // it. The new tile must survive, and the failed landing must not use up the limit of one.
    stage.At({0, 0}).CurrentTileStack()->Destroy();
    stage.Put<Tile>({0, 0}, BoardDrawing::MakeTile('n'));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "nG");
    stage.At({0, 0}).CurrentTileStack()->Destroy();
    stage.Put<Tile>({0, 0}, BoardDrawing::MakeTile('B'));
    stage.CountMove();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Port<LadyBugAnswers>().arrived, 2) << "ladybug that found no place comes with a later move";
}
