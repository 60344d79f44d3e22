/*
 * Destroys tiles near vacuum cleaners and table cloths and checks which of these collectors fill
 * up. Collectors are put on the board first, then the systems are started, and then tiles are
 * marked for destruction. Fills are read once the board rests, because a collected tile has to fly
 * to its collector. The last test instead gives squares straight to the vacuum cleaner's hit data.
 */
#include "board/engine/DestructionSystem.h"
#include "board/engine/ExplosionActivationGatheringSystem.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/RainbowActivationGatheringSystem.h"
#include "board/engine/TileRemoval.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"
#include "board/mechanics/VacuumCleanerDirectHitHandler.h"
#include "board/mechanics/VacuumCleanerTargetGatheringDestructionHandler.h"
#include "board/model/kinds/GoalTypes.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/HitPorts.h"

namespace {

// Does nothing per frame. Its constructor adds the collecting handlers to the shared lists, so
// listing it among the started systems is enough to switch collecting on.
struct Collecting : GameplaySystem {
    explicit Collecting(GameplayController& gameplayController) : GameplaySystem(gameplayController) {
        gameplayController.Shared<MechanicHitHandlers>().Add<VacuumCleanerDirectHitHandler>();
        auto& destruction = gameplayController.Shared<MechanicDestructionHandlers>();
        destruction.Add<VacuumCleanerTargetGatheringDestructionHandler>();
        destruction.Add<TableClothTargetGatheringDestructionHandler>();
    }
    void Update(float dt) override {}
};

struct CollectingStage : BoardStage {
    explicit CollectingStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<VacuumingAnswers, TableClothAnswers, TileHitAnswers, CellHitAnswers, DestructionAnswers>();
    }
    // Kept apart from the constructor so that a test can place its collectors before the systems
    // start.
    void Start() {
        BoardStage::Start<ExplosionActivationGatheringSystem, RainbowActivationGatheringSystem, Collecting,
                          HitGenerationSystem, HitApplyingSystem, DestructionSystem>();
    }
    VacuumCleaner& PutVacuumCleaner(IntVector2 position, int targetNumber, int priority) {
        Tile& tile = factories.tiles.CreateVacuumCleaner(TileColor::Red, targetNumber, Direction::Right, priority);
        Put(position, tile);
        return *As<VacuumCleaner>(tile);
    }
    // Marks the top tile directly, without a hit, so the rules for hits play no part. The square
    // must hold a stack.
    void Destroy(IntVector2 position) {
        MarkToDestroy(At(position).CurrentTileStack()->Top(), Data<DestructionData>());
    }
};

}  // namespace

TEST(CollectingTest, VacuumCleanersTakeCleanBeadsOfTheirColorByPriority) {
    // Only the red beads at 2, 3 and 4 can be taken: 5 is green and 6 is made dirty below. The
    // cleaner with priority 1 takes two and is full, and the third goes to the one with priority
    // 2.
    CollectingStage stage("..RRRGR");
    VacuumCleaner& second = stage.PutVacuumCleaner({0, 0}, 5, 2);
    VacuumCleaner& first = stage.PutVacuumCleaner({1, 0}, 2, 1);
    As<ColoredBead>(stage.At({6, 0}).CurrentTileStack()->Top())->SetDirtinessState(DirtinessState::Dirty);
    stage.Start();
    for (int x = 2; x < 7; ++x) stage.Destroy({x, 0});
    stage.Frame(2);
    EXPECT_EQ(first.CurrentFill(), 0) << "beads that are still flying do not count yet";
    stage.RunUntilRest();
    EXPECT_EQ(first.CurrentFill(), 2);
    EXPECT_EQ(second.CurrentFill(), 1);
    // Beads that no cleaner took are destroyed all the same.
    EXPECT_EQ(stage.Drawing(), "??.....");
}

TEST(CollectingTest, FullVacuumCleanerTakesNothing) {
    CollectingStage stage("..R");
    // A target of 0 makes this cleaner full from the start. It comes first by priority, yet the
    // bead must pass on to the next one.
    VacuumCleaner& full = stage.PutVacuumCleaner({0, 0}, 0, 1);
    VacuumCleaner& waiting = stage.PutVacuumCleaner({1, 0}, 1, 2);
    stage.Start();
    stage.Destroy({2, 0});
    stage.RunUntilRest();
    EXPECT_EQ(full.CurrentFill(), 0);
    EXPECT_EQ(waiting.CurrentFill(), 1);
}

TEST(CollectingTest, TableClothIgnoresItsFirstTargetWhileInactive) {
    CollectingStage stage(".ni");
    const auto target = [&](bool isActive, const Type& type) -> TableClothTargetHandler& {
        return stage.memory.New<TableClothTargetHandler>(isActive, stage.memory.New<SimpleGoalType>(type), 1);
    };
    // The inactive target stands first, so a cloth that simply used its first target would count
    // the nut and miss the ice.
    TableClothTargetHandler& nuts = target(false, TypeOf<Nut>());
    TableClothTargetHandler& ice = target(true, TypeOf<Ice>());
    stage.Put({0, 0}, stage.factories.tiles.CreateTableClothMainTile(Size(1, 1), nuts, ice));
    stage.Start();
    for (int x = 1; x < 3; ++x) stage.Destroy({x, 0});
    stage.RunUntilRest();
    EXPECT_EQ(nuts.CurrentFill(), 0);
    EXPECT_EQ(ice.CurrentFill(), 1);
}

TEST(CollectingTest, TableClothCollectsOnlyForItsActiveTarget) {
    CollectingStage stage(".nnix");
    const auto target = [&](bool isActive, const Type& type) -> TableClothTargetHandler& {
        return stage.memory.New<TableClothTargetHandler>(isActive, stage.memory.New<SimpleGoalType>(type), 1);
    };
    // Two nuts are destroyed, but the target asks for 1, so its fill stops there. The ice matches
    // only the inactive target and is not counted.
    TableClothTargetHandler& nuts = target(true, TypeOf<Nut>());
    TableClothTargetHandler& ice = target(false, TypeOf<Ice>());
    stage.Put({0, 0}, stage.factories.tiles.CreateTableClothMainTile(Size(1, 1), nuts, ice));
    stage.Start();
    for (int x = 1; x < 5; ++x) stage.Destroy({x, 0});
    stage.RunUntilRest();
    EXPECT_EQ(nuts.CurrentFill(), 1);
    EXPECT_EQ(ice.CurrentFill(), 0);
    // Tiles that the cloth does not collect leave the board as well, so only the cloth remains.
    EXPECT_EQ(stage.Drawing(), "?....");
}

TEST(CollectingTest, VacuumCleanersClearWholeSquaresAndSetOffExplosives) {
    CollectingStage stage("xr*");
    // The first square gets ice over its tile and grass on its cell stack, so that one hit has
    // several layers to clear.
    stage.Put({0, 0}, stage.factories.tiles.CreateIceTile(2));
    stage.At({0, 0}).Push(stage.factories.cells.CreateGrassCell(3));
    stage.Start();
    for (int x = 0; x < 3; ++x) stage.Data<VacuumCleanerHitData>().cellStacks.push_back(stage.At({x, 0}));
    stage.Frame();
    // One frame takes away all of the grass, though it was made with 3, and leaves a single cell.
    EXPECT_EQ(stage.At({0, 0}).Stack().size(), 1u);
    // The gathering systems are run alone, so their requests can be read before a whole frame goes
    // on with them. The two pieces must end up in different lists: one explosion and one rainbow.
    stage.Get<ExplosionActivationGatheringSystem>().Update(0);
    stage.Get<RainbowActivationGatheringSystem>().Update(0);
    EXPECT_EQ(stage.Data<InternalExplosionActivationData>().targets.size(), 1u);
    EXPECT_EQ(stage.Data<DirectRainbowActivationRequestData>().targets.size(), 1u);
    stage.RunUntilRest();
    // None of the started systems carries out an activation, so both pieces are still there, while
    // the first square is empty.
    EXPECT_EQ(stage.Drawing(), ".r*");
}
