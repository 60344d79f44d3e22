/*
 * Checks when a table cloth leaves the board: its target must be filled, its squares must be free
 * and nothing may lie on it. The stage builds the cloth with a target of one nut, which tests fill
 * directly or by hitting a nut on the board.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/GoalTypes.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

// Its cloth covers three columns and two rows, and asks for one nut.
struct TableClothStage : MechanicStage {
    explicit TableClothStage(std::string_view drawing) : MechanicStage(drawing) {
        Answer<TableClothAnswers, TableClothRemovingAnswers>();
        Put<TableClothMainTile>({0, 0}, factories.tiles.CreateTableClothMainTile(Size(3, 2), nuts, MakeTarget(false)));
    }
    TableClothTargetHandler& MakeTarget(bool isActive) {
        return memory.New<TableClothTargetHandler>(isActive, memory.New<SimpleGoalType>(TypeOf<Nut>()), 1);
    }

    // Initialised after the base class, whose memory it needs, and before the constructor body,
    // which hands it to the tile.
    TableClothTargetHandler& nuts = MakeTarget(true);
};

}  // namespace

TEST(TableClothRemovingSystemTest, FullClothIsRemovedOnceAllItsSquaresAreFree) {
    TableClothStage stage("...G ...G");
    stage.Start<TableClothRemovingSystem>();
    stage.nuts.IncreaseFill(1);
    // One locked square out of six holds up the whole cloth. Until it is free, the other squares
    // must not be locked either.
    ActionUtilites::Lock<PhysicsKeyType>(stage.At({2, 1}));
    stage.Frame(5);
    EXPECT_FALSE(stage.At({0, 0}).componentCache.lockState->IsLocked());
    ActionUtilites::Unlock(stage.At({2, 1}));
    stage.Frame();
    EXPECT_TRUE(stage.At({2, 1}).componentCache.lockState->IsLockedBy<TableClothRemovingSystemKeyType>());
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "...G ...G");
}

TEST(TableClothRemovingSystemTest, OneThatSomethingLiesOnIsFilledButStaysUntilThatIsGone) {
    TableClothStage stage("...n ...G");
    // Lays a tile on the square of the main tile, so the cloth is covered there.
    stage.BoardStage::Put({0, 0}, BoardDrawing::MakeTile('c'));
    stage.Start<TableClothRemovingSystem>();
    stage.Hit({{3, 0}});
    stage.RunUntilRest();
    EXPECT_TRUE(stage.nuts.IsFilled());
    EXPECT_EQ(stage.Drawing(), "c??. ???G");
    // This hit removes the covering tile. The cloth was filled earlier and then goes without a
    // further hit.
    stage.Hit({{0, 0}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), ".... ...G");
}
