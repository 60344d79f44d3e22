/*
 * Checks how honey appears, spreads after moves and holds back the end of a level. The stage
 * counts a move, lets the board come to rest and returns the drawing, in which honey shows as a
 * question mark. Most tests use the stage's own list of systems. Those that must set up a system
 * first name their own list with Set and start the board afterwards.
 */
#include <algorithm>

#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/DuckGenerationSystem.h"
#include "board/mechanics/HoneyExpansionSystem.h"
#include "board/mechanics/HoneyJarSpillingSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Honey.h"
#include "tests/support/board/GrowthPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct HoneyStage : MechanicStage {
    explicit HoneyStage(std::string_view drawing) : MechanicStage(drawing) { Answer<HoneyAnswers>(); }
    void Start() {
        BoardStage::Start<StabilizationDetectionSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem,
                          HoneyJarSpillingSystem, HoneyExpansionSystem>();
    }
    std::string AfterMove() {
        CountMove();
        RunUntilRest();
        return Drawing();
    }
};

}  // namespace

TEST(HoneySystemsTest, HoneySpreadsAfterMovesThatDoNotHitIt) {
    HoneyStage stage("R.x .RG");
    stage.Put<Honey>({0, 0}, stage.factories.tiles.CreateHoneyTile());
    stage.Start();
    stage.AfterMove();
    EXPECT_EQ(std::ranges::count(stage.Drawing(), '?'), 2);
    stage.AfterMove();
    EXPECT_EQ(std::ranges::count(stage.Drawing(), '?'), 3) << "honey also spreads to empty squares";
    // The hit is written into the data because Hit would run a frame of its own. This way it
    // belongs to the move that AfterMove counts.
    stage.Data<GeneratedHitsData>().tileStacksHitData.push_back(
        {stage.At({0, 0}).CurrentTileStack(), GeneralHitCause, HitType::Direct});
    stage.AfterMove();
    // Three honeys less the one that was hit leave 2. A spread in the same move would have made it
    // 3 again.
    EXPECT_EQ(std::ranges::count(stage.Drawing(), '?'), 2)
        << "honey that was hit is gone, and the rest does not spread";
    EXPECT_EQ(stage.Drawing()[0], 'R') << "bead below the honey stays";
    EXPECT_FALSE(stage.Data<InputControlData>().IsLocked());
}

TEST(HoneySystemsTest, HoneyFinishesSpreadingAfterItsSourceIsDestroyed) {
    HoneyStage stage("RGRG");
    stage.Put<Honey>({0, 0}, stage.factories.tiles.CreateHoneyTile());
    stage.Start();
    // The honey on (0,0) starts to spread to (1,0), its only neighbour, and is hit while that is
    // under way. The new honey must arrive and be able to spread on the next move.
    stage.CountMove();
    stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "R?RG");
    EXPECT_EQ(std::ranges::count(stage.AfterMove(), '?'), 2);
}

TEST(HoneySystemsTest, ExpansionStaysActiveWhileDucksMayBringHoney) {
    HoneyStage stage("RGRG");
    stage.Set<TileSourceSystem, DuckGenerationSystem, HoneyExpansionSystem>();
    stage.Get<DuckGenerationSystem>().SetMaxima(1, 1);
    // The board has no honey at all. The chance that a duck brings a jar must be enough to keep
    // the expansion running.
    stage.Get<DuckGenerationSystem>().SetChildTilesTypes({&TypeOf<HoneyJar>()});
    stage.BoardStage::Start();
    stage.AfterMove();
    EXPECT_FALSE(stage.Controller().IsDeactive<HoneyExpansionSystem>());
}

TEST(HoneySystemsTest, HoneycombMakesHoneyAfterTwoMoves) {
    HoneyStage stage("RGRG");
    stage.Put<Honeycomb>({0, 0}, stage.factories.tiles.CreateHoneycomb());
    stage.Start();
    // The honeycomb is drawn as a question mark too, so the first move has added nothing. The
    // second puts honey on (1,0), which spreads to (2,0) with the third.
    EXPECT_EQ(stage.AfterMove(), "?GRG");
    EXPECT_EQ(stage.AfterMove(), "??RG");
    EXPECT_EQ(stage.AfterMove(), "???G") << "honey now spreads by itself";
}

TEST(HoneySystemsTest, DestroyedJarLeavesHoneyOnItsSquare) {
    HoneyStage stage("R.G");
    stage.Put<HoneyJar>({1, 0}, stage.factories.tiles.CreateHoneyJarTile());
    stage.Start();
    stage.Hit({{1, 0}});
    stage.RunUntilRest();
    EXPECT_TRUE(QueryUtilities::HasTileOnTop<Honey>(stage.At({1, 0})));
    EXPECT_FALSE(stage.Controller().IsDeactive<HoneyExpansionSystem>());

    // The opposite case: with no source of honey on the board, the expansion system switches
    // itself off.
    HoneyStage without("RGB");
    without.Start();
    EXPECT_TRUE(without.Controller().IsDeactive<HoneyExpansionSystem>());
}

TEST(HoneySystemsTest, LevelIsNotWonWhileHoneyIsStillSpreading) {
    for (const bool isJar : {true, false}) {
        SCOPED_TRACE(isJar);
        HoneyStage stage("RGR");
        Tile& source = isJar ? stage.factories.tiles.CreateHoneyJarTile() : stage.factories.tiles.CreateHoneyTile();
        stage.Put<Tile>({1, 0}, source);
        stage.Answer<TouchAnswers, GoalGatheringAnswers>();
        stage.Set<HitGenerationSystem, HitApplyingSystem, DestructionSystem, HoneyJarSpillingSystem,
                  HoneyExpansionSystem, LevelStoppingSystem>();
        auto& goals = stage.Get<LevelStoppingSystem>();
        goals.AddGoal(stage.memory.New<SimpleGoalType>(TypeOf(source)), 1);
        // A goal of 0 is met until new honey appears. Destroying the source therefore reaches both
        // goals for a moment, and the honey that is still on its way undoes this.
        goals.AddGoal(stage.memory.New<SimpleGoalType>(TypeOf<Honey>()), 0);
        stage.BoardStage::Start();
        if (!isJar) stage.CountMove();  // so that the honey spreads before it is hit
        stage.Hit({{1, 0}});
        // Stops in the very frame in which the goals are reached, because a few frames later they
        // no longer are.
        for (int frame = 0; frame < 10 && !goals.GoalsAreReached(); ++frame) stage.Frame();
        ASSERT_TRUE(goals.GoalsAreReached());
        // The goals must not be fixed as reached while honey is still to come.
        EXPECT_FALSE(goals.TryKeepReachedGoals());
        stage.RunUntilRest();
        EXPECT_FALSE(goals.GoalsAreReached());
    }
}
