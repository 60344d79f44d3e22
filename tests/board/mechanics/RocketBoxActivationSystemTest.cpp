/*
 * Checks that a rocket box fires up to three rockets at separate targets, fires once only, and
 * waits while it is locked. The last test covers the end of a level: a rocket still in flight must
 * be able to reach the goal before the level counts as lost. The fixture places red boxes and
 * starts the systems in its constructor, so goals and rocket targets are added to a running board.
 */
#include "board/engine/GameplayCondition.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/engine/TargetFinders.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Growths.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

namespace {

struct RocketBoxStage : MechanicStage {
    RocketBoxStage(std::string_view drawing, std::initializer_list<IntVector2> boxes) : MechanicStage(drawing) {
        Answer<RocketBoxAnswers, TouchAnswers>();
        for (IntVector2 position : boxes)
            BoardStage::Put(position, factories.tiles.CreateRocketBoxTile(TileColor::Red));
        BoardStage::Start<RocketHitHandlingSystem, HitGenerationSystem, HitApplyingSystem, RocketBoxActivationSystem,
                          DestructionSystem, LevelStoppingSystem>();
    }
};

}  // namespace

TEST(RocketBoxActivationSystemTest, FiresThreeRocketsOnceAndIsDestroyed) {
    const struct {
        const char* what;
        const char* before;
        std::initializer_list<IntVector2> boxes;
        std::size_t rockets;
        // Counts what is neither empty nor a hole. With seven beads and two boxes firing three
        // rockets each, 7 - 6 = 1 is left.
        int left;
    } cases[] = {
        {"box hits three of five beads", ".RGBRG", {{0, 0}}, 3, 2},
        {"box fires one rocket at a single bead", ".Rx##x", {{0, 0}}, 1, 2},
        {"box fires no rocket without a bead", ".##xx#", {{0, 0}}, 0, 2},
        {"each of two boxes fires its own rockets", "..RGBRGYB", {{0, 0}, {1, 0}}, 6, 1},
    };
    for (const auto& each : cases) {
        RocketBoxStage stage(each.before, each.boxes);
        stage.Hit(each.boxes);
        // A second hit on the same box must not fire again. The expected rocket counts allow for
        // one launch per box.
        stage.Hit({{0, 0}});
        stage.RunUntilRest();
        EXPECT_EQ(stage.Port<RocketBoxAnswers>().rockets, each.rockets) << each.what;
        const std::string after = stage.Drawing();
        // A box that was not destroyed would be counted here as well, so this also checks that the
        // boxes are gone.
        EXPECT_EQ(std::ranges::count_if(after, [](char letter) { return letter != '.' && letter != '#'; }), each.left)
            << each.what << ": " << after;
    }
}

TEST(RocketBoxActivationSystemTest, DoesNotFireWhileLocked) {
    RocketBoxStage stage(".RGB", {{0, 0}});
    // The lock is on the tiles of the square, which is where the box lies.
    stage.At({0, 0}).CurrentTileStack()->componentCache.lockState->LockBy<HoneySystemKeyType>();
    stage.Hit({{0, 0}});
    stage.Frame(3);
    EXPECT_EQ(stage.Port<RocketBoxAnswers>().rockets, 0u);
}

// When a rocket flies to a square without tiles, no lock keeps the level from ending.
TEST(RocketBoxActivationSystemTest, RocketsOnTheirWayPreventLoss) {
    RocketBoxStage stage("..", {{0, 0}});
    stage.At({1, 0}).Push(stage.factories.cells.CreateHedge(1));
    auto& stopping = stage.Get<LevelStoppingSystem>();
    // With both a goal and a stop condition, the level can end either way, and the rocket decides
    // which.
    stopping.AddGoal(stage.memory.New<SimpleGoalType>(TypeOf<HedgeCell>()), 1);
    stopping.AddStopCondition(stage.memory.New<MovementStopCondition>(stage.Controller(), 0));
    // The board has no beads, so the rocket needs the hedge as a target. Without this the box
    // would have nothing to fire at.
    stage.Controller().Shared<RocketTargetFinder>().AddTargetingData(
        1, stage.memory.New<SpecificCellTypeFinder>(TypeOf<HedgeCell>(), TypeExclusionChecker()),
        stage.memory.New<AlwaysTrueGamepleplayCondition>());
    stage.Hit({{0, 0}});
    // Stops at the first cause, so that the check below sees the state in which the level ended.
    // The limit of 60 frames ends the loop if no cause ever comes.
    for (int frame = 0; frame < 60 && !stopping.StoppingCause(); ++frame) stage.Frame();
    // A loss would give a cause too, so the goals must be checked as well.
    EXPECT_TRUE(stopping.StoppingCause() && stopping.GoalsAreReached());
}
