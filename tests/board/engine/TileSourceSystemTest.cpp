/*
 * Runs TileSourceSystem on small drawn boards and compares the drawing, whose rows are split by
 * spaces with the top row first, with the expected one. Each test attaches its sources, registers
 * the system, sets limits, colours or conditions on it and only then starts the stage. Tests in
 * which tiles fall or move add PhysicsSystem. SourceStage leaves it out, so that a tile stays on
 * the square where it was made and its arrival can be timed in frames.
 */
#include <map>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Events.h"
#include "board/engine/Keys.h"
#include "board/engine/PhysicsSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/TileSourceSystem.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Growths.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/FallRules.h"

namespace {

struct Always : TileSourceGenerationCondition {
    bool IsSatisfied(const CellStack&, GameplayController&) const override { return true; }
};

// A stage without gravity, so that a source's square stays full until a test removes the tile.
struct SourceStage : BoardStage {
    // The system has to be registered before Get can reach it. The tile type is filled in here, so
    // callers may leave it null in the limits they pass.
    SourceStage(std::string_view drawing, std::vector<IntVector2> nutSources, SpecialTileGenerationInfo limits)
        : BoardStage(drawing) {
        for (IntVector2 position : nutSources) At(position).Attach(factories.attachments.CreateNutTileSource());
        Set<TileSourceSystem>();
        limits.tileType = &TypeOf<Nut>();
        Get<TileSourceSystem>().SetSpecialTileLimits({&limits, 1});
        MakeBeadsOf({TileColor::Red}, Get<TileSourceSystem>());
        Start();
    }
    // Destroys a tile and reports it like the destruction system. The tile sources learn of it in the next frame.
    void Destroy(IntVector2 position) {
        TileStack& tileStack = *At(position).CurrentTileStack();
        // The record is written first, because the tile is read from the top of the stack that the
        // next line destroys.
        Data<DestroyedObjectsData>().tiles.push_back(tileStack.Top());
        tileStack.Destroy();
    }
    // Frames count from 1, so a drawing that is there after the first frame gives 1. At most 19
    // frames are run, and 0 means that the drawing never came.
    int FramesUntil(std::string_view drawing) {
        for (int frame = 1; frame < 20; ++frame) {
            Frame();
            if (Drawing() == drawing) return frame;
        }
        return 0;
    }
};

}  // namespace

TEST(TileSourceSystemTest, RefillsTheBoard) {
    BoardStage stage("..B ... x..");
    stage.AddSources();
    stage.Set<TileSourceSystem, PhysicsSystem>();
    MakeBeadsOf({TileColor::Red}, stage.Get<TileSourceSystem>());
    stage.Start();
    stage.RunUntilRest();
    // The blue bead falls to the bottom of the right column. The box holds up the left column, so
    // only the two squares above it are filled.
    EXPECT_EQ(stage.Drawing(), "RRR RRR xRB");
}

TEST(TileSourceSystemTest, DynamicBeadSourceNeedsNoLimit) {
    BoardStage stage(". .");
    stage.At({0, 0}).Attach(stage.memory.New<DynamicTileSource>(TypeOf<ColoredBead>()));
    stage.Set<TileSourceSystem, PhysicsSystem>();
    MakeBeadsOf({TileColor::Red}, stage.Get<TileSourceSystem>());
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "R R");
}

TEST(TileSourceSystemTest, SpecialTilesStayWithinTheirLimits) {
    SourceStage stage("..n", {{0, 0}, {1, 0}}, {.inLevelLimit = 4, .inBoardLimit = 2});
    stage.Frame(5);
    // The nut of the drawing takes one of the two places on the board, so just one source may make
    // a nut. Which one does is left open.
    EXPECT_TRUE(stage.Drawing() == "n.n" || stage.Drawing() == ".nn") << stage.Drawing();
    stage.Destroy({2, 0});
    stage.Frame();
    EXPECT_EQ(stage.Drawing(), "nn.");

    // A nut that came from elsewhere neither counts towards the limit nor lowers the count when it goes.
    stage.Put({2, 0}, BoardDrawing::MakeTile('n'));
    stage.Destroy({2, 0});
    stage.Frame(5);
    EXPECT_EQ(stage.Drawing(), "nn.");

    stage.Destroy({0, 0});
    stage.Frame();
    EXPECT_EQ(stage.Drawing(), "nn.");
    // By now the level has had four nuts: the drawn one and three from the sources, made at the
    // start, after (2, 0) was emptied and after (0, 0) was emptied. That reaches inLevelLimit, so
    // both squares stay empty from here on.
    stage.Destroy({0, 0});
    stage.Destroy({1, 0});
    stage.Frame(5);
    EXPECT_EQ(stage.Drawing(), "...") << "no more than four nuts come in this level";
}

TEST(TileSourceSystemTest, SpecialTileComesAfterItsNumberOfTurns) {
    const auto framesUntil = [](std::string_view drawing, std::vector<IntVector2> sources, int minTurn, int maxTurn) {
        SourceStage stage(std::string(sources.size(), '.'), sources, {nullptr, 1, 1, minTurn, maxTurn});
        return stage.FramesUntil(drawing);
    };
    EXPECT_EQ(framesUntil("n", {{0, 0}}, 0, 0), 1);
    // Frames 1 and 2 count the two turns, and frame 3 makes the nut.
    EXPECT_EQ(framesUntil("n", {{0, 0}}, 2, 2), 3);
    // Both sources count turns. The one that is first in the second frame makes the nut.
    SourceStage two("..", {{0, 0}, {1, 0}}, {nullptr, 1, 1, 2, 2});
    // Two sources count two turns in this one frame, so the nut is due in the second frame and not
    // in the third.
    two.Frame();
    EXPECT_EQ(two.Drawing(), "..");
    two.Frame();
    EXPECT_NE(two.Drawing(), "..");

    SourceStage full("R", {{0, 0}}, {nullptr, 1, 1, 2, 2});
    full.Frame(5);
    full.Destroy({0, 0});
    // If the five frames with the red bead had counted, the nut would come in frame 1.
    EXPECT_EQ(full.FramesUntil("n"), 3) << "source counts no turns while its square is full";
}

TEST(TileSourceSystemTest, BeadColorsAndDirtFollowTheLevelsChances) {
    BoardStage stage(".");
    stage.AddSources();
    stage.Set<TileSourceSystem>();
    TileSourceSystem& sources = stage.Get<TileSourceSystem>();
    MakeBeadsOf({TileColor::Red}, sources);
    sources.SetColorGenerationChance(TileColor::Blue, 3);
    sources.SetColorGenerationChance(TileColor::Green, 0);
    sources.SetColorDirtinessChance(TileColor::Blue, 1);
    stage.Start();
    std::map<char, int> counts;
    for (int i = 0; i < 1000; ++i) {
        stage.Frame();
        const ColoredBead& bead = *As<ColoredBead>(stage.At({0, 0}).CurrentTileStack()->Top());
        const char letter = stage.Drawing()[0];
        EXPECT_EQ(bead.IsDirty(), letter == 'B');
        ++counts[letter];
        // Empties the only square, so that the source makes a new bead in the next round.
        stage.At({0, 0}).CurrentTileStack()->Destroy();
    }
    // Blue has weight 3 against 1 for red, so 3 / 4 of 1000 beads, or 750, should be blue. The
    // standard deviation is about 14, so a margin of 60 hardly ever fails by chance.
    EXPECT_NEAR(counts['B'], 750, 60);
    EXPECT_EQ(counts['R'] + counts['B'], 1000);
}

TEST(TileSourceSystemTest, SourceUnderAHedgeFillsOnlyTheSquareBelow) {
    BoardStage stage(". .");
    stage.AddSources();
    stage.At({0, 0}).Push(stage.factories.cells.CreateHedge(1));
    stage.Set<TileSourceSystem, PhysicsSystem>();
    MakeBeadsOf({TileColor::Red}, stage.Get<TileSourceSystem>());
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "# R");
}

TEST(TileSourceSystemTest, NewButterflyComesFromBelowAndReplacesTile) {
    BoardStage stage("n");
    stage.At({0, 0}).Attach(stage.factories.attachments.CreateButterflyTileSource());
    stage.Set<TileSourceSystem, PhysicsSystem>();
    TileSourceSystem& sources = stage.Get<TileSourceSystem>();
    const SpecialTileGenerationInfo limits[] = {{&TypeOf<Butterfly>(), 1, 1, 0, 0}};
    sources.SetSpecialTileLimits(limits);
    sources.SetColorGenerationChance(TileColor::Red, 1);
    const Always always;
    sources.AddGenerationCondition<ButterflyTileSource>(always);
    // A source type takes one condition. A second one is refused, even if it is the same object.
    EXPECT_THROW(sources.AddGenerationCondition<ButterflyTileSource>(always), std::invalid_argument);
    stage.Start();
    stage.Frame();
    TileStack& tileStack = *stage.At({0, 0}).CurrentTileStack();
    EXPECT_TRUE(QueryUtilities::HasTileOnTop<Butterfly>(tileStack));
    // Rows grow downwards, so a y near 1 puts the new stack almost a whole square below its place
    // in row 0.
    EXPECT_GT(tileStack.Position().y, 0.9f);
    stage.RunUntilRest();
}

TEST(TileSourceSystemTest, UnusableSourcesAreReportedOnceAndOthersWork) {
    BoardStage stage("...");
    // Two squares get the same three unusable sources, so an error for each source would come
    // twice. The sources from AddSources still have to fill these squares.
    for (int x = 0; x < 2; ++x) {
        stage.At({x, 0}).Attach(stage.factories.attachments.CreateNutTileSource());
        stage.At({x, 0}).Attach(stage.factories.attachments.CreateJamJarTileSource());
        stage.At({x, 0}).Attach(stage.memory.New<DynamicTileSource>(TypeOf<Box>()));
    }
    stage.AddSources();
    stage.Set<TileSourceSystem>();
    MakeBeadsOf({TileColor::Red}, stage.Get<TileSourceSystem>());
    ExpectError("Nut, so its tile sources make none");
    ExpectError("have no generation condition");
    ExpectError("Can not create a tile of type Zoror3.Game.Gameplay.Tiles.Box");
    stage.Start();
    stage.Frame();
    EXPECT_EQ(stage.Drawing(), "RRR");
}
