/*
 * Marks tiles for destruction on small drawn boards and checks when their squares become empty and
 * who receives the tiles. Marks go into DestructionData, either directly from a test or through
 * the hit systems. DestructionSystem then passes each tile to a mechanic's handler, to goal
 * gathering or to the default view, and the callback it hands over reports that the tile has left.
 * Tests install their view answers before starting the systems, and where goals are needed they
 * add them between Set and Start.
 */
#include "board/engine/GoalTracker.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/TileRemoval.h"
#include "board/model/CompositeTile.h"
#include "board/model/components/DestructionExtraInfo.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/Vase.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

namespace {

// A view without animations.
struct QuickGathering : Answering<GoalTargetGatheringPresentationHandler> {
    // Calling back at once makes the tile leave inside this very call. That is the tightest case
    // for the order checked here: the stack has to outlive the gathering of its last tile.
    void GatherOnDestruction(Tile& tile, Delegate<> onTileDestroyed) override {
        EXPECT_FALSE(tile.Parent()->IsDestroyed()) << "tile stack is destroyed before its tile is gathered";
        onTileDestroyed();
    }
    void GatherOnDestruction(Cell&) override {}
};

// A complete mechanic: what it hits, what it collects, and what hits do to its vases.
struct WateringData : BlackBoardData {
    RecordList<Ptr<CellStack>> cellStacks{*this};
};
struct WateringHitHandler : HitHandler<WateringData> {
    using HitHandler::HitHandler;
    // The group is opened before the loop, so that the hits on all recorded squares belong to the
    // same group.
    void GenerateHits(HitGenerationSystem& hits) override {
        hits.BeginHitGroup();
        for (Ptr<CellStack> cellStack : data.cellStacks)
            hits.TryGenerateHits(cellStack, GeneralHitCause, HitType::Direct);
    }
};
struct BoxCollector : DestructionHandler {
    explicit BoxCollector(GameplayController&) {}
    // Returning false leaves the tile to the ordinary destruction, returning true claims it.
    // Whoever claims a tile must also call onLeft once it is gone, which is immediately here
    // because nothing is animated.
    bool TryTake(Tile& tile, const Delegate<>& onLeft) override {
        if (!As<Box>(tile)) return false;
        ++boxes;
        onLeft();
        return true;
    }
    // Static because the collector is registered by type alone, so the test holds no object to ask
    // for the count.
    static inline int boxes = 0;
};
struct Watering : GameplaySystem {
    explicit Watering(GameplayController& gameplayController) : GameplaySystem(gameplayController) {
        gameplayController.FrameCenteredBlackBoard().AddComponent(gameplayController.Memory().New<WateringData>());
        gameplayController.Shared<MechanicHitHandlers>().Add<WateringHitHandler>();
        gameplayController.Shared<MechanicDestructionHandlers>().Add<BoxCollector>();
    }
    // Empty because the mechanic works entirely through its two handlers, which the hit and
    // destruction systems call.
    void Update(float dt) override {}
};
struct Vases : GameplaySystem {
    using GameplaySystem::GameplaySystem;
    void Update(float dt) override {
        // Has to run after the hits are applied and before DestructionSystem, so that a vase
        // losing its last flower is destroyed in the same frame. A vase with flowers left is not
        // marked.
        ForEachHitTile<Vase>(GetFrameData<AppliedHitsData>(), [&](Vase& vase) {
            vase.TryConsumeCurrentFlower();
            if (vase.IsDestroyed()) MarkToDestroy(vase, GetFrameData<DestructionData>());
        });
    }
};

// Keeps the callbacks, so that a test decides when a tile has left.
struct PatientView : Answering<DefaultDestructionPresentationHandler> {
    void Destroy(Tile&, Delegate<> onTileDestroyed) override { leaving.push_back(onTileDestroyed); }
    void Destroy(Cell&) override {}
    void Destroy(HitableCellAttachment&) override {}

    std::vector<Delegate<>> leaving;
};

}  // namespace

TEST(DestructionTest, TileStackStaysLockedUntilAnimationEnds) {
    BoardStage stage("GB");
    stage.Answer<DestructionAnswers>();
    stage.Start<DestructionSystem>();
    TileStack& emptied = *stage.At({0, 0}).CurrentTileStack();
    TileStack& refilled = *stage.At({1, 0}).CurrentTileStack();
    Tile& green = emptied.Top();
    // Both stacks lose their only tile, but one gets a new tile during the animation. When the
    // animation ends, the empty stack must go and the refilled one must stay, hence ".r".
    for (TileStack* tileStack : {&emptied, &refilled}) MarkToDestroy(tileStack->Top(), stage.Data<DestructionData>());
    stage.Frame();
    EXPECT_TRUE(emptied.componentCache.lockState->IsLockedBy<DestructionSystemKeyType>());
    refilled.Push(BoardDrawing::MakeTile('r'));
    stage.RunUntilRest();
    EXPECT_TRUE(emptied.IsDestroyed());
    // The stack is destroyed by now, so the square the tile came from is read from the extra info
    // stored on the tile.
    EXPECT_EQ(green.GetValue<TileDestructionExtraInfo>().parent, Ptr<CellStack>(stage.At({0, 0})));
    EXPECT_EQ(stage.Drawing(), ".r");
}

TEST(DestructionTest, StackedTilesCountTowardsGoalsWithoutAnimations) {
    BoardStage stage("i");
    stage.Put({0, 0}, stage.factories.tiles.CreateFishStatueTile(1));
    stage.Answer<QuickGathering, TouchAnswers>();
    stage.Set<DestructionSystem, LevelStoppingSystem>();
    auto& levelStopping = stage.Get<LevelStoppingSystem>();
    for (const Type* type : {&TypeOf<Ice>(), &TypeOf<FishStatue>()})
        levelStopping.AddGoal(stage.memory.New<SimpleGoalType>(*type), 1);
    stage.Start();
    // The loop below ends because a marked tile no longer counts at once: Top() moves on to the
    // next lower tile, and IsDepleted() turns true after the last one, before a frame has run.
    TileStack& tileStack = *stage.At({0, 0}).CurrentTileStack();
    while (!tileStack.IsDepleted()) MarkToDestroy(tileStack.Top(), stage.Data<DestructionData>());
    stage.Frame();
    EXPECT_TRUE(levelStopping.GoalsAreReached());
    EXPECT_TRUE(tileStack.IsDestroyed());
}

TEST(DestructionTest, OnlyMissingPiecesFlyToTheGoal) {
    BoardStage stage("GGGGG BBBBB");
    stage.Answer<GoalGatheringAnswers, DestructionAnswers, TouchAnswers>();
    stage.Set<DestructionSystem, LevelStoppingSystem>();
    auto& levelStopping = stage.Get<LevelStoppingSystem>();
    levelStopping.AddGoal(stage.memory.New<ColoredGoalType>(TypeOf<ColoredBead>(), TileColor::Green), 4);
    stage.Start();
    const auto& goalView = *stage.Controller().GetPresentationHandler<GoalGatheringAnswers>();
    const auto& view = *stage.Controller().GetPresentationHandler<DestructionAnswers>();
    // Marks the first count tiles in reading order. The count goes down only at squares that hold
    // a tile stack, so squares emptied by an earlier call do not use it up.
    const auto destroy = [&](int count) {
        for (CellStack& square : stage.board.leftToRightTopDownCellStackArray)
            if (square.HasTileStack() && count-- > 0)
                MarkToDestroy(square.CurrentTileStack()->Top(), stage.Data<DestructionData>());
        stage.RunUntilRest();
    };
    destroy(1);
    EXPECT_EQ(goalView.gathered, 1);
    EXPECT_FALSE(levelStopping.GoalsAreReached());
    // Nine tiles are left, four green and five blue. The goal still lacks three, so three greens
    // fly to it, and the fourth green and the five blues go to the default view: 1 + 5 = 6.
    destroy(9);
    EXPECT_EQ(goalView.gathered, 4);
    EXPECT_EQ(view.destroyed, 6);
    EXPECT_TRUE(levelStopping.GoalsAreReached());
    EXPECT_EQ(stage.Drawing(), "..... .....");
}

TEST(DestructionTest, UsesHitAndDestructionHandlersOfMechanics) {
    BoardStage stage("Gx G.");
    stage.Answer<TileHitAnswers, DestructionAnswers>();
    stage.Start<Watering, HitGenerationSystem, HitApplyingSystem, DestructionSystem>();
    // Waters the bead and the box. The bead goes the ordinary way, the box is claimed by
    // BoxCollector, and the bead in the lower row stays because its square is not recorded.
    stage.Data<WateringData>().cellStacks.push_back(stage.At({0, 0}));
    stage.Data<WateringData>().cellStacks.push_back(stage.At({1, 0}));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".. G.");
    EXPECT_EQ(BoxCollector::boxes, 1);
}

TEST(DestructionTest, MechanicHandlesEachHitTileOncePerFrame) {
    BoardStage stage("..G ..G");
    stage.Answer<TileHitAnswers, DestructionAnswers>();
    Vase& vase = *As<Vase>(stage.factories.tiles.CreateVaseTile({TileColor::Red, TileColor::Blue}, Size(2, 2)));
    stage.Put({0, 0}, vase);
    // The vase covers 2x2 squares. Slave tiles on the other three lead hits there back to the same
    // vase.
    for (IntVector2 position : {IntVector2{1, 0}, {0, 1}, {1, 1}})
        stage.Put(position, stage.factories.tiles.CreateSlaveTile(vase));
    stage.Start<HitGenerationSystem, HitApplyingSystem, Vases, DestructionSystem>();
    // Hits two squares of the vase, each from two sources. These four hits may cost only one
    // flower per frame: 2 becomes 1 after the first call, and the second call empties the vase and
    // clears its four squares.
    const auto hit = [&] {
        for (IntVector2 position : {IntVector2{0, 0}, {1, 1}}) {
            stage.Data<GeneralHitData>().cellStacksToHit.push_back(stage.At(position));
            stage.Data<PowerUpActivationData>().affectedCellStacks.push_back(stage.At(position));
        }
        stage.RunUntilRest();
    };
    hit();
    EXPECT_EQ(vase.RemainingFlowersCount(), 1);
    EXPECT_EQ(stage.Drawing(), "??G ??G");
    hit();
    EXPECT_EQ(stage.Drawing(), "..G ..G");
}

TEST(DestructionTest, WornOutTileIsDestroyedInTheNextFrame) {
    BoardStage stage("xx");
    stage.Answer<DestructionAnswers>();
    stage.Start<DestructionSystem>();
    // The lock on the square does not hold back DestroyOnNextUpdate. Nothing changes before the
    // next frame, so the board still reads "xx" right after the call.
    stage.At({0, 0}).componentCache.lockState->LockBy<DuckDestructionKeyType>();
    stage.Get<DestructionSystem>().DestroyOnNextUpdate(stage.At({0, 0}).CurrentTileStack()->Top());
    EXPECT_EQ(stage.Drawing(), "xx");
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".x");
}

TEST(DestructionTest, LowerTileIsDestroyedWhileUpperOneIsLeaving) {
    BoardStage stage("n");
    stage.Put({0, 0}, BoardDrawing::MakeTile('i'));
    stage.Answer<PatientView>();
    stage.Start<DestructionSystem>();
    TileStack& tileStack = *stage.At({0, 0}).CurrentTileStack();
    PatientView& view = *stage.Controller().GetPresentationHandler<PatientView>();
    MarkToDestroy(tileStack.Top(), stage.Data<DestructionData>());
    stage.Frame();
    // The upper tile is still leaving, so Top() is now the lower one. It is marked before the
    // first callback runs, and that callback must not remove the stack, or the lower tile would
    // never reach the view.
    MarkToDestroy(tileStack.Top(), stage.Data<DestructionData>());
    view.leaving.at(0)();
    stage.Frame();
    // Stops the test here if the lower tile was not passed on, since at(1) would throw otherwise.
    ASSERT_EQ(view.leaving.size(), 2u);
    view.leaving.at(1)();
    EXPECT_FALSE(stage.At({0, 0}).HasTileStack());
}
