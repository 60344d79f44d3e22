/*
 * Plays the hammer, the broom and the hand on small boards and checks two things: what is left on
 * the board, and whether the power-up was spent. A command goes to InputSystem, and the systems
 * for activation, hits and destruction then carry it out over the next frames. Spending is read
 * from the recorded activation events. No physics system is started, so squares that were cleared
 * stay empty in the drawings.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/DestructionSystem.h"
#include "board/engine/Events.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/ExplosionActivationSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/LilyPads.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"
#include "tests/support/board/SpecialPorts.h"

namespace {

struct PowerUpStage : BoardStage {
    explicit PowerUpStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers, GoalGatheringAnswers,
               TouchAnswers, RainbowActivationAnswers, PowerUpAnswers>();
    }
    void Start() {
        BoardStage::Start<ExplosionActivationGatheringSystem, RainbowActivationGatheringSystem, InputSystem,
                          MatchDetectionSystem, PowerUpActivationSystem, RainbowActivationSystem,
                          ExplosionActivationSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem,
                          LevelStoppingSystem>();
    }
    template <class Command>
    void Use(IntVector2 position) {
        Get<InputSystem>().Apply(std::make_unique<Command>(At(position)));
    }
    void UseHand(IntVector2 origin, IntVector2 destination) {
        Get<InputSystem>().Apply(std::make_unique<HandPowerUpInputCommand>(At(origin), At(destination)));
    }
    // One event stands for one power-up spent, so a count of 0 means that the command cost
    // nothing.
    template <class Event>
    std::size_t Paid() const {
        return services.recorded.Count<Event>();
    }
};

}  // namespace

TEST(PowerUpActivationTest, HammerHitsOneSquare) {
    // The explosive also clears its four neighbours. The rainbow clears the one coloured bead, B
    // in the corner, and leaves the lemonades.
    const struct {
        const char* name;
        const char* before;
        const char* after;  // after the hammer hit the square in the middle
    } cases[] = {
        {"hammer on a bead", "GRG RGR GRG", "GRG R.R GRG"},
        {"hammer on a box", "GRG RxR GRG", "GRG R.R GRG"},
        {"hammer on an explosive", "GRG RrR GRG", "G.G ... G.G"},
        {"hammer on a rainbow", "lll l*l llB", "lll l.l ll."},
    };
    for (const auto& [name, before, after] : cases) {
        SCOPED_TRACE(name);
        PowerUpStage stage(before);
        stage.Start();
        stage.Use<HammerPowerUpInputCommand>({1, 1});
        stage.Use<HammerPowerUpInputCommand>({1, 1});  // ignored, as the first hammer has locked the square
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
        EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 1u);
    }
}

TEST(PowerUpActivationTest, HammerCostsNothingOnLockedOrEmptySquares) {
    PowerUpStage stage("R.RR");
    CellStack& withBud = stage.At({3, 0});
    // The bead has to go, so that the bud alone decides whether this square takes the hammer.
    withBud.DetachTileStack();
    withBud.Attach(stage.memory.New<LilyPadBud>(0));
    stage.Start();
    // The first lock is on a tile stack and the one below on a square. Either is enough to refuse
    // the hammer, and the square between them is empty.
    ActionUtilites::Lock<WinSequenceKeyType>(*stage.At({0, 0}).CurrentTileStack());
    ActionUtilites::Lock<WinSequenceKeyType>(stage.At({2, 0}));
    for (int x = 0; x < 3; ++x) stage.Use<HammerPowerUpInputCommand>({x, 0});
    stage.Frame(30);
    EXPECT_EQ(stage.Drawing(), "R.R.");
    EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 0u);
    // The square has no tile, yet the young bud takes the hit, so the hammer is spent.
    stage.Use<HammerPowerUpInputCommand>({3, 0});
    stage.Frame(30);
    EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 1u);
}

TEST(PowerUpActivationTest, HammerCostsNothingOnPiecesThatTakeNoHits) {
    PowerUpStage stage("..... .....");
    // The same jar is used twice: at first it takes no hammer, and after the side hit further down
    // it does.
    Tile& jar = stage.factories.tiles.CreateJamJarTile();
    stage.Put({0, 0}, jar);
    stage.Put({1, 0}, stage.factories.tiles.CreateMailboxTile(0, 1, false));
    stage.Put({2, 0}, stage.factories.tiles.CreatePadlock(PadlockStatus::Opened));
    stage.Put({3, 0}, stage.factories.tiles.CreateRootsTile(Direction::Left));
    stage.Put({0, 1}, stage.factories.tiles.CreateRootsTile(Direction::Left));  // with a rope
    stage.Put({2, 1}, stage.factories.tiles.CreateRootsTile(Direction::Left));  // on grass
    stage.At({1, 1}).Attach(stage.factories.attachments.CreateRope(GridPlacement::Left, 1));
    stage.At({2, 1}).Push(stage.factories.cells.CreateGrassCell(1));
    // Unlike a rope, a wall does not give the hammer anything to hit.
    stage.At({3, 0}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Left));
    stage.Put({4, 0}, stage.factories.tiles.CreateRabbitTile());  // on a lily pad
    stage.At({4, 0}).Push(stage.factories.cells.CreateRiverCell(true));
    stage.At({4, 0}).Attach(stage.factories.attachments.CreateLilyPad());
    stage.Start();
    for (int x = 0; x < 5; ++x) stage.Use<HammerPowerUpInputCommand>({x, 0});
    stage.Frame(30);
    EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 0u);

    // A hit by a red match changes the jar, so that the next hammer destroys it.
    jar.Hit(HitType::Side, MatchHitCause(TileColor::Red));
    for (IntVector2 square : {IntVector2(0, 0), {0, 1}, {2, 1}}) stage.Use<HammerPowerUpInputCommand>(square);
    stage.Frame(30);
    // The jar, the rope and the grass account for one hammer each. The roots take no hits
    // themselves, so it is the rope and the grass that make their squares worth a hammer.
    EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 3u);
    EXPECT_TRUE(jar.IsDestroyed());
    EXPECT_TRUE(stage.At({1, 1}).Attachments().empty());
    EXPECT_TRUE(As<GroundCell>(stage.At({2, 1}).Top()));
}

TEST(PowerUpActivationTest, HammerOnGrownLilyPadBudIsOnlySpentOnRopes) {
    PowerUpStage stage("...");
    // Both buds are grown and take no hit. The one at {2, 0} also gets a rope, which does.
    for (int x : {0, 2}) stage.At({x, 0}).Attach(stage.memory.New<LilyPadBud>(2));
    stage.At({2, 0}).Attach(stage.factories.attachments.CreateRope(GridPlacement::Left, 1));
    stage.Start();
    stage.Use<HammerPowerUpInputCommand>({0, 0});
    stage.Frame(10);
    EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 0u);
    stage.Use<HammerPowerUpInputCommand>({2, 0});
    stage.Frame(10);
    EXPECT_EQ(stage.Paid<HammerPowerUpActivatedEvent>(), 1u);
}

// On a square without a tile, no lock keeps the level from ending.
TEST(PowerUpActivationTest, HammerOnItsWayPreventsLoss) {
    PowerUpStage stage("R.");
    stage.At({1, 0}).Push(stage.factories.cells.CreateHedge(1));
    stage.Start();
    auto& stopping = stage.Get<LevelStoppingSystem>();
    stopping.AddGoal(stage.memory.New<SimpleGoalType>(TypeOf<HedgeCell>()), 1);
    // With 0 moves the level would be lost as soon as the board had rested long enough.
    stopping.AddStopCondition(stage.memory.New<MovementStopCondition>(stage.Controller(), 0));
    stage.Use<HammerPowerUpInputCommand>({1, 0});
    // Ten updates are more than the three frames of rest that end a level, but no time passes in
    // them, so the hammer does not arrive.
    for (int frame = 0; frame < 10; ++frame) stage.Controller().Update(0);  // the hammer is on its way
    EXPECT_FALSE(stopping.StoppingCause());
    stage.Frame(10);
    // The cause is set because no move is left, but by then the hedge is gone and the goal is
    // reached.
    EXPECT_TRUE(stopping.StoppingCause() && stopping.GoalsAreReached());
}

TEST(PowerUpActivationTest, BroomSweepsARowAndAColumn) {
    PowerUpStage stage("GRGRG RGRGR GRxrG RGRGR");
    // This box lies on a bead and takes the broom's hit for it, so R is still there at the end.
    // The target has two boxes, and both are gone.
    stage.Put({1, 2}, BoardDrawing::MakeTile('x'));
    stage.Put({2, 2}, BoardDrawing::MakeTile('x'));  // the target, which is hit twice
    stage.Start();
    stage.Use<BroomPowerUpInputCommand>({2, 2});
    stage.RunUntilRest();
    // The broom clears column 2 and row 2. The explosive at {3, 2} is in that row and also takes
    // the beads above and below it.
    EXPECT_EQ(stage.Drawing(), "GR.RG RG..R .R... RG..R");
    EXPECT_EQ(stage.Paid<BroomPowerUpActivatedEvent>(), 1u);
}

TEST(PowerUpActivationTest, BroomReleasesTileMovedOutOfItsPath) {
    PowerUpStage stage("RGB ...");
    stage.Start();
    stage.Use<BroomPowerUpInputCommand>({0, 0});
    stage.Frame();
    // G moves from the swept row to {1, 1}, which is in neither the row nor the column of the
    // broom. It must survive there.
    ActionUtilites::SwapTileStacksOf(stage.At({1, 0}), stage.At({1, 1}));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "... .G.");
}

TEST(PowerUpActivationTest, FinishedBroomLeavesSquaresOfTheNextOneLocked) {
    PowerUpStage stage("RGB ...");
    stage.Start();
    stage.Use<BroomPowerUpInputCommand>({0, 0});
    stage.Frame();
    // Both brooms sweep the upper row, but their columns differ.
    stage.Use<BroomPowerUpInputCommand>({1, 0});
    stage.Frame();  // the first broom is done here
    // {0, 1} belonged to the first broom alone and is free again. {0, 0} is also in the row of the
    // second broom, so the first must not unlock it when it finishes.
    EXPECT_TRUE(QueryUtilities::IsFree(stage.At({0, 1})));
    EXPECT_FALSE(QueryUtilities::IsFree(stage.At({0, 0})));
    stage.RunUntilRest();
    // The counter is back at 0, so overlapping brooms leave no square locked.
    EXPECT_EQ(stage.Controller().GetGameBoard().Activity().lockedCellStacks, 0);
}

TEST(PowerUpActivationTest, HandSwapsNeighbours) {
    // GRGG becomes RGGG, and the three G are then matched and cleared. An explosive is just moved,
    // unlike in a normal swap.
    const struct {
        const char* name;
        const char* before;
        const char* after;  // after the two on the left were exchanged
        bool isPaid;
    } cases[] = {
        {"hand swaps beads that do not match", "RGB", "GRB", true},
        {"hand swaps beads that match", "GRGG", "R...", true},
        {"hand does not activate an explosive", "rGB", "GrB", true},
        {"hand does not swap a box", "RxB", "RxB", false},
        {"hand does not swap with empty ground", "R.B", "R.B", false},
    };
    for (const auto& [name, before, after, isPaid] : cases) {
        SCOPED_TRACE(name);
        PowerUpStage stage(before);
        stage.Start();
        stage.UseHand({0, 0}, {1, 0});
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), after);
        // isPaid is compared as a number: true is one event and false is none.
        EXPECT_EQ(stage.Paid<HandPowerUpActivatedEvent>(), isPaid);
    }
}

TEST(PowerUpActivationTest, HandIgnoresTilesThatAreAlreadyMoving) {
    PowerUpStage stage("RGB");
    stage.Start();
    stage.UseHand({0, 0}, {1, 0});
    // The tile at {1, 0} is already part of the first exchange. If this one were carried out as
    // well, the result would be GBR.
    stage.UseHand({1, 0}, {2, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "GRB");
    EXPECT_EQ(stage.Paid<HandPowerUpActivatedEvent>(), 1u);
}

TEST(PowerUpActivationTest, HandDoesNotReachAcrossWalls) {
    PowerUpStage stage("RG");
    // The wall belongs to the right square and stands between the two, so the exchange to the left
    // has to cross it.
    stage.At({1, 0}).Attach(stage.factories.attachments.CreateWall(GridPlacement::Left));
    stage.Start();
    stage.UseHand({1, 0}, {0, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "RG");
    EXPECT_EQ(stage.Paid<HandPowerUpActivatedEvent>(), 0u);
}
