/*
 * Checks swimmers that drift over water squares and swimmers that are added as moves are counted.
 * Two small systems derive from the swimming and generation base classes and call them only in
 * frames in which a move was counted. Movements go out through a presentation port, which answers
 * each one, and the base class learns of the arrival from that answer. The river stage turns empty
 * squares into water before swimmers are placed.
 */
#include "board/engine/Keys.h"
#include "board/mechanics/SwimmerGenerationSystem.h"
#include "board/mechanics/SwimmingSystem.h"
#include "board/model/kinds/Buoyant.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct SwimmingAnswers : Answering<PresentationHandler> {
    // Answers each movement on its own. The lambda copies the callback and the movement, so it
    // does not depend on the caller's vector when it runs later.
    template <class Movement>
    void Move(const std::vector<Movement>& movements, const Delegate<const Movement&>& onCompleted) {
        for (const Movement& movement : movements)
            Answer(Delegate<>(*this, [onCompleted, movement] { onCompleted(movement); }));
    }
};

struct BuoyantSwimming : SwimmingSystem<Buoyant, BuoyantMovementSystemKeyType> {
    explicit BuoyantSwimming(GameplayController& controller) : SwimmingSystem(controller) {}

    void Update(float dt) override {
        // Frames without a counted move must not reach MoveSwimmers, because waiting is measured
        // in moves and not in frames.
        if (IsMoveCounted())
            MoveSwimmers(QueryUtilities::ExtractTilesOnTop<Buoyant>(gameBoard.ArrbitrayCellStackArray()));
    }
    bool HasWork() const override { return true; }
    void Move(const std::vector<MovementData>& movementData, Delegate<const MovementData&> onCompleted) override {
        gameplayController.GetPresentationHandler<SwimmingAnswers>()->Move(movementData, onCompleted);
    }
};

struct BuoyantGeneration : SwimmerGenerationSystem {
    explicit BuoyantGeneration(GameplayController& controller) : SwimmerGenerationSystem(controller) {}

    // Swimmers already on the board are handed over as the starting count, so they use up part of
    // the limit for the level.
    void Start() override { StartGeneration(static_cast<int>(Count())); }
    void Update(float dt) override {
        if (IsMoveCounted()) ProcessScheduledGenerations();
    }
    bool HasWork() const override { return true; }
    Tile& Create() override { return ServiceLocator::Find<TileFactory>().CreateBuoyantTile(TileColor::Red); }
    std::size_t Count() const {
        return QueryUtilities::ExtractTilesOnTop<Buoyant>(gameBoard.ArrbitrayCellStackArray()).size();
    }
};

// Empty squares of the drawing are water.
struct RiverStage : MechanicStage {
    explicit RiverStage(std::string_view drawing) : MechanicStage(drawing) {
        Answer<SwimmingAnswers>();
        // Runs before PutBuoyant can be called. A square that already held a swimmer would have a
        // tile stack and would be left without water.
        for (CellStack& cellStack : board.ArrbitrayCellStackArray())
            if (!cellStack.HasTileStack()) cellStack.Push(factories.cells.CreateRiverCell(false));
    }
    Buoyant& PutBuoyant(IntVector2 position) {
        return Put<Buoyant>(position, factories.tiles.CreateBuoyantTile(TileColor::Red));
    }
};

}  // namespace

TEST(SwimmingSystemTest, SwimsToStillWaterAfterTwoMoves) {
    RiverStage stage("R...R");
    Buoyant& buoyant = stage.PutBuoyant({1, 0});
    // The lily pad rules out square 3, and square 1 flows on into square 2, so square 2 is the one
    // place left to swim to.
    stage.At({3, 0}).Attach(stage.factories.attachments.CreateLilyPad());
    As<RiverCell>(stage.At({1, 0}).Top())->SetNextRiverCell(As<RiverCell>(stage.At({2, 0}).Top()));
    stage.Start<BuoyantSwimming>();
    stage.CountMove();
    stage.Frame(3);
    // The first parent is the tile stack and the second the square it lies on, hence the two steps
    // to get a position.
    EXPECT_EQ(buoyant.Parent()->Parent()->Position(), (IntVector2{1, 0})) << "swimmer stays after one move";
    // The swimmer would be due on this second move, but the lock on its square holds it back.
    // After the release a further move is needed to set it going.
    stage.At({1, 0}).componentCache.lockState->LockBy<HoneySystemKeyType>();
    stage.CountMove();
    stage.Frame(3);
    EXPECT_EQ(buoyant.Parent()->Parent()->Position(), (IntVector2{1, 0})) << "swimmer stays while its square is locked";
    stage.At({1, 0}).componentCache.lockState->Release();
    stage.CountMove();
    stage.RunUntilRest();
    EXPECT_EQ(buoyant.Parent()->Parent()->Position(), (IntVector2{2, 0}));
    EXPECT_EQ(buoyant.TurnsWaited(), 0);
    // Square 1 flows on and is drawn as '#' once the swimmer has left it, while the still water of
    // square 3 is drawn as '.'.
    EXPECT_EQ(stage.Drawing(), "R#?.R");
}

TEST(SwimmingSystemTest, DoesNotSwimToCoveredWater) {
    RiverStage stage("R...R");
    Buoyant& buoyant = stage.PutBuoyant({1, 0});
    stage.Start<BuoyantSwimming>();
    // Grass on top hides the water of square 3, so again only square 2 can be the target.
    stage.At({3, 0}).Push(stage.factories.cells.CreateGrassCell(1));
    As<RiverCell>(stage.At({1, 0}).Top())->SetNextRiverCell(As<RiverCell>(stage.At({2, 0}).Top()));
    stage.CountMove();
    stage.CountMove();
    stage.RunUntilRest();
    EXPECT_EQ(buoyant.Parent()->Parent()->Position(), (IntVector2{2, 0}));
}

TEST(SwimmingSystemTest, SwimmerDestroyedOnItsWayDoesNotArrive) {
    RiverStage stage("R..R");
    Buoyant& buoyant = stage.PutBuoyant({1, 0});
    stage.Start<BuoyantSwimming>();
    stage.CountMove();
    stage.CountMove();
    // The swimmer is destroyed after its second move, before its arrival is handled. The arrival
    // must not put it back on the board, and both the square it left and its target must end up
    // without locks.
    stage.At({1, 0}).CurrentTileStack()->Destroy();
    stage.RunUntilRest();
    EXPECT_FALSE(buoyant.Parent()->Parent());
    for (int x : {1, 2}) EXPECT_TRUE(QueryUtilities::IsFullyFree(stage.At({x, 0}))) << x;
}

TEST(SwimmingSystemTest, ArrivingSwimmerReleasesTheLocksOfOtherSystems) {
    RiverStage stage("R..R");
    Buoyant& buoyant = stage.PutBuoyant({1, 0});
    As<RiverCell>(stage.At({1, 0}).Top())->SetNextRiverCell(As<RiverCell>(stage.At({2, 0}).Top()));
    stage.Start<BuoyantSwimming>();
    stage.CountMove();
    stage.CountMove();
    // This lock comes after the second move has set the swimmer going, so it does not stop the
    // arrival. In the first test the lock was there before the move and kept the swimmer in place.
    ActionUtilites::FullyLock<DuckDestructionKeyType>(stage.At({1, 0}));
    stage.RunUntilRest();
    EXPECT_EQ(buoyant.Parent()->Parent()->Position(), (IntVector2{2, 0}));
}

TEST(SwimmingSystemTest, NewSwimmersComeAfterTwoMovesWithinTheLimits) {
    RiverStage stage(".....");
    stage.PutBuoyant({0, 0});
    stage.Set<BuoyantGeneration>();
    BuoyantGeneration& generation = stage.Get<BuoyantGeneration>();
    // At most five swimmers come in the level and three are on the board at once. One is there at
    // the start, two come on the second move, and after the three are destroyed only 5 - 3 = 2 are
    // left to come.
    generation.SetMaxima(5, 3);
    stage.Controller().Start();
    const auto countAfterMoves = [&](int moves) {
        while (moves-- > 0) stage.CountMove();
        return generation.Count();
    };
    EXPECT_EQ(countAfterMoves(1), 1u);
    EXPECT_EQ(countAfterMoves(1), 3u);
    for (int x = 0; x < 5; ++x)
        if (stage.At({x, 0}).HasTileStack()) stage.At({x, 0}).CurrentTileStack()->Destroy();
    // The tiles were destroyed by hand, so the generation has to be told how many to replace. The
    // wait starts again, which is why the next move still brings none.
    generation.ReplaceDestroyed(3);
    EXPECT_EQ(countAfterMoves(1), 0u);
    EXPECT_EQ(countAfterMoves(4), 2u) << "no more than five swimmers come in this level";
}
