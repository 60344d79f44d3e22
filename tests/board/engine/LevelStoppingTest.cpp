/*
 * Runs LevelStoppingSystem on a board of two beads and checks when a level ends, with which result
 * and for which cause. The tests add goals and stop conditions first, then start the stage, write
 * frame data by hand, such as moves made and tiles destroyed, and let frames pass. The end of the
 * level is seen through a second system that is activated once the level stops.
 */
#include "board/engine/GoalTracker.h"
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Honey.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

namespace {

struct LevelStoppingTest : testing::Test {
    LevelStoppingTest() {
        stage.Answer<TouchAnswers>();
        stage.Set({Rule<LevelStoppingSystem>(), Rule<EndOfLevel>(RunsOnceLevelStops, GameplaySystemTag::EndOnly)});
    }

    struct EndOfLevel : GameplaySystem {
        using GameplaySystem::GameplaySystem;
        // Counts activations rather than updates, so a level that ended twice would show as 2.
        void OnActivated() override { ++count; }
        void Update(float dt) override {}
        int count = 0;
    };

    LevelStoppingSystem& System() { return stage.Get<LevelStoppingSystem>(); }
    void AddGoal(const Type& type, int amount) { System().AddGoal(stage.memory.New<SimpleGoalType>(type), amount); }
    template <class Condition, class... Args>
    Condition& AddCondition(Args&&... args) {
        Condition& condition = stage.memory.New<Condition>(std::forward<Args>(args)...);
        System().AddStopCondition(condition);
        return condition;
    }
    bool IsTouchEnabled() { return stage.Controller().GetPresentationHandler<TouchAnswers>()->isTouchEnabled; }
    // Returns how often the level has ended. It ends after three frames at rest, at the start of the fourth.
    int EndsAfterFourFrames() {
        stage.Frame(4);
        return stage.Get<EndOfLevel>().count;
    }

    BoardStage stage{"GB"};
};

}  // namespace

TEST_F(LevelStoppingTest, LevelIsLostOnceBoardRestsAfterLastMove) {
    AddGoal(TypeOf<Ice>(), 1);
    auto& moves = AddCondition<MovementStopCondition>(stage.Controller(), 3);
    int changes = 0;
    moves.remainingMovesChanged.Add(Delegate<int>(moves, [&](int) { ++changes; }));
    stage.Start();

    // Of 3 moves, 2 are made and 1 is added, which leaves 3 - 2 + 1 = 2. Both arrive in one frame
    // and are reported as a single change.
    stage.Data<UserMovementData>().moves = 2;
    stage.Data<MovesToAddData>().amount = 1;
    EXPECT_EQ(EndsAfterFourFrames(), 0);
    EXPECT_EQ(moves.RemainingMovements(), 2);
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(IsTouchEnabled());

    LockState& falling = *stage.At({0, 0}).CurrentTileStack()->componentCache.lockState;
    // The locked tile keeps the board from resting, so the level goes on although no move is left.
    // Touch is already off by then.
    falling.LockBy<PhysicsKeyType>();
    stage.Data<UserMovementData>().moves = 3;  // the last move and two quick ones after it
    EXPECT_EQ(EndsAfterFourFrames(), 0);
    // 2 - 3 would be -1, but the count stops at 0.
    EXPECT_EQ(moves.RemainingMovements(), 0);
    EXPECT_FALSE(IsTouchEnabled());
    falling.Release();
    EXPECT_EQ(EndsAfterFourFrames(), 1);
    EXPECT_EQ(System().StoppingCause(), Ptr<StopConditinon>(moves));
    EXPECT_EQ(System().GetLevelResult(), LevelResult::Lose);
}

TEST_F(LevelStoppingTest, LastSatisfiedConditionIsTheStoppingCause) {
    AddCondition<MovementStopCondition>(stage.Controller(), 0);
    // 0.01 s has passed after one frame of 1/60 s, while 60 s are far off. Two of the three
    // conditions are satisfied, and this is the later one.
    auto& time = AddCondition<TimeStopCondition>(0.01f);
    AddCondition<TimeStopCondition>(60.0f);
    stage.Start();
    stage.Frame(3);
    EXPECT_EQ(System().StoppingCause(), Ptr<StopConditinon>(time));
}

// The board rests for a moment before the next match of a turn.
TEST_F(LevelStoppingTest, ExtraMoveFromLastMatchPreventsLoss) {
    AddGoal(TypeOf<Ice>(), 1);
    AddCondition<MovementStopCondition>(stage.Controller(), 0);
    stage.Start();
    // Two frames at rest are one short of the three that end a level, so the move added next still
    // arrives in time.
    stage.Frame(2);
    stage.Data<MovesToAddData>().amount = 1;
    EXPECT_EQ(EndsAfterFourFrames(), 0);
}

TEST_F(LevelStoppingTest, ReachedHoneyGoalReopensWhenHoneySpreads) {
    AddGoal(TypeOf<Honey>(), 1);
    AddGoal(TypeOf<FireflyJar>(), 2);
    stage.Start();
    Tile& honey = stage.factories.tiles.CreateHoneyTile();
    Tile& jar = stage.factories.tiles.CreateFireflyJar(5);
    const GoalTracker& honeyGoal = *System().AllGoals()[0];

    // The same honey is listed three times against a goal of 1: the amount stops at 1, and the
    // goal is reported as reached once.
    for (int i = 0; i < 3; ++i) stage.Data<DestroyedObjectsData>().tiles.push_back(honey);
    stage.Frame();
    EXPECT_EQ(honeyGoal.CurrentAmount(), 1) << "honey destroyed after the goal is reached does not count";
    EXPECT_EQ(stage.services.recorded.Count<GoalTargetReachedEvent>(), 1u);

    // New honey raises the remaining amount from 0 to 1 again, which keeps the level running
    // although the jar goal is reached in the same frame.
    stage.Data<GeneratedObjectsData>().tiles.push_back(honey);
    for (Tile* tile : {&jar, &jar}) stage.Data<AppliedHitsData>().tilesStartedBeingHit.push_back(tile);
    stage.Data<DestroyedObjectsData>().tiles.push_back(jar);
    EXPECT_EQ(EndsAfterFourFrames(), 0);
    EXPECT_EQ(honeyGoal.RemainingAmount(), 1);
    EXPECT_TRUE(System().AllGoals()[1]->IsGoalReached());

    stage.Data<DestroyedObjectsData>().tiles.push_back(honey);
    EXPECT_EQ(EndsAfterFourFrames(), 1);
    // No stop condition was added, so a level won by its goals alone has no cause.
    EXPECT_EQ(System().StoppingCause(), nullptr);
    EXPECT_EQ(System().GetLevelResult(), LevelResult::Win);
    EXPECT_FALSE(System().AreGoalsReachedForGood()) << "honey goal is not final, as honey may still spread";
}

TEST_F(LevelStoppingTest, HoneyDestroyedAsItAppearsCountsTowardsGoal) {
    AddGoal(TypeOf<Honey>(), 1);
    stage.Start();
    for (Tile* honey : {&stage.factories.tiles.CreateHoneyTile(), &stage.factories.tiles.CreateHoneyTile()})
        stage.Data<DestroyedObjectsData>().tiles.push_back(*honey);
    // The second honey is both generated and destroyed in this frame: 1 + 1 - 2 = 0 remain.
    // Counting destroyed honey first would stop at 0 and then reopen the goal to 1.
    stage.Data<GeneratedObjectsData>().tiles.push_back(stage.Data<DestroyedObjectsData>().tiles.back());
    stage.Frame();
    EXPECT_TRUE(System().GoalsAreReached()) << "honey goal is reached, as no honey is left";
}
