/*
 * Covers artifacts and mushrooms with grass, uncovers them and checks when they are found and what
 * that sets off: hits on the beads above, rockets, or new grass from a sack. GroundStage builds
 * each square as a stack of cells, so the order of calls matters: Bury comes first and Cover puts
 * grass on top of it. Its Start registers one fixed set of systems for all tests, so that
 * discovery, hits and destruction work together as they run.
 */
#include "board/engine/CreationController.h"
#include "board/engine/Gatherings.h"
#include "board/engine/GeneralHitActivatingSystem.h"
#include "board/engine/RocketHitHandlingSystem.h"
#include "board/mechanics/ArtifactDiscoverySystem.h"
#include "board/mechanics/ArtifactWithRocketActivationSystem.h"
#include "board/mechanics/GrassSackOpeningSystem.h"
#include "board/mechanics/MushroomDestructionSystem.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct GroundStage : MechanicStage {
    explicit GroundStage(std::string_view drawing) : MechanicStage(drawing) {
        Answer<ArtifactRocketAnswers, GrassSackAnswers>();
    }
    // A cell larger than one square is pushed at its top left square, and slave cells that refer
    // to it are pushed on the rest. Square (0, 0) of the loop is skipped because the main cell is
    // already there. The whole area has to lie on the board.
    void Bury(IntVector2 position, Cell& cell) {
        At(position).Push(cell);
        if (const Ptr<CompositeCell> large = As<CompositeCell>(cell))
            for (int y = 0; y < large->GetSize().Height(); ++y)
                for (int x = 0; x < large->GetSize().Witdth(); ++x)
                    if (x != 0 || y != 0) At(position + IntVector2{x, y}).Push(factories.cells.CreateSlaveCell(*large));
    }
    void Cover(IntVector2 position, int level) { At(position).Push(factories.cells.CreateGrassCell(level)); }
    // Gives 0 for a square without grass, so that levels can be added up and compared without a
    // null check.
    int GrassAt(IntVector2 position) {
        const Ptr<GrassCell> grass = QueryUtilities::FindCell<GrassCell>(At(position));
        return grass ? grass->CurrentLevel() : 0;
    }
    // Takes off the top cell whatever it is and whatever its level, so grass must be on top, or
    // the buried cell itself is removed.
    void Uncover(IntVector2 position) { At(position).Pop(); }
    void Start() {
        BoardStage::Start<StabilizationDetectionSystem, ArtifactDiscoverySystem, MushroomDestructionSystem,
                          RocketHitHandlingSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem,
                          GrassSackOpeningSystem, ArtifactWithRocketActivationSystem>();
    }
};

}  // namespace

TEST(BuriedCellsTest, ArtifactIsFoundOnceFullyUncovered) {
    GroundStage stage("RxG RGB");
    stage.Bury({0, 0}, stage.factories.cells.CreateMainArtifactCell(Direction::Down, 1));
    stage.Bury({1, 0}, stage.factories.cells.CreateMainMushroomCell(Direction::Down, 1));
    stage.Cover({0, 0}, 1);
    stage.Cover({0, 1}, 1);
    stage.Start();
    stage.Frame();
    EXPECT_EQ(stage.At({1, 0}).Stack().size(), 1u) << "uncovered mushroom is found at once";
    stage.Uncover({0, 0});
    stage.Frame(3);
    // Two cells are left, the ground and the artifact. The artifact also lies under (0, 1), which
    // still has grass, so it is not found yet.
    EXPECT_EQ(stage.At({0, 0}).Stack().size(), 2u);
    stage.Uncover({0, 1});
    stage.Frame();
    EXPECT_EQ(stage.Data<DestroyedObjectsData>().cells.size(), 0u) << "records of the frame are cleared after it";
    EXPECT_EQ(stage.At({0, 0}).Stack().size(), 1u);
    EXPECT_EQ(stage.At({0, 1}).Stack().size(), 1u);
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".xG .GB") << "only beads on the artifact are hit";
}

TEST(BuriedCellsTest, ArtifactFiresOneRocketForEachOfItsSquares) {
    GroundStage stage("xx.... ......");
    stage.Bury({4, 0}, stage.factories.cells.CreateMainArtifactWithRocketCell(Direction::Right, 1));
    stage.Put<Tile>({2, 1}, stage.factories.tiles.CreateCleanColoredBeadTile(TileColor::Red));
    stage.Put<Tile>({0, 1}, stage.factories.tiles.CreateCleanColoredBeadTile(TileColor::Green));
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Port<ArtifactRocketAnswers>().rockets, 2u);
    // The artifact covers (4, 0) and (5, 0), so two rockets fly. They take the two beads and leave
    // the boxes alone.
    EXPECT_EQ(stage.Drawing(), "xx.... ......");
}

TEST(BuriedCellsTest, GrassSackCoversItsHiddenArtifactsWithGrass) {
    GroundStage stage("....... ....... ....... ....... ....... ......#");
    GrassSackMainTile& sack = stage.Put<GrassSackMainTile>({1, 1}, stage.factories.tiles.CreateGrassSack());
    // The index is x + 7 * y on this board of 7 columns, so this artifact starts at (5, 5). Its
    // neighbour to the right is a hole and row 5 is the last, so it has no room and is reported.
    // Index 0 puts the other one on (0, 0) and (1, 0).
    sack.AddArtifactData({.positionIndex = 5 + 7 * 5, .size = 2, .direction = Direction::Right});
    sack.AddArtifactData({.positionIndex = 0, .size = 1, .direction = Direction::Right});
    stage.Cover({3, 1}, 2);
    stage.Start();
    ExpectError("does not fit on the board");
    MarkToDestroy(sack, stage.Data<DestructionData>());
    stage.Frame(2);
    EXPECT_TRUE(stage.Controller().Shared<Gatherings>().IsAnyOnItsWay())
        << "grass that is still spreading keeps the level from being lost";
    stage.RunUntilRest();
    EXPECT_FALSE(stage.Controller().Shared<Gatherings>().IsAnyOnItsWay());
    const auto row = [&](int y) {
        std::string levels;
        for (int x = 0; x < 7; ++x) levels += std::to_string(stage.GrassAt({x, y}));
        return levels;
    };
    EXPECT_EQ(row(0), "2222100");
    EXPECT_EQ(row(1), "2223100") << "new grass is added to the grass that was there";
    EXPECT_EQ(row(3), "2222100");
    EXPECT_EQ(row(4), "1111000");
    EXPECT_EQ(row(5), "0000000");
    EXPECT_TRUE(QueryUtilities::FindCell<ArtifactMainCell>(stage.At({0, 0})))
        << "artifact stays hidden under the grass";
    // Both squares of the artifact must be free of grass before it is found. The level is checked
    // before each Uncover, so that the artifact is not popped in place of grass.
    while (stage.GrassAt({0, 0}) + stage.GrassAt({1, 0}) > 0)
        for (int x = 0; x < 2; ++x)
            if (stage.GrassAt({x, 0}) > 0) stage.Uncover({x, 0});
    stage.Frame(2);
    EXPECT_FALSE(QueryUtilities::FindCell<ArtifactMainCell>(stage.At({0, 0})));
}
