#include "board/engine/ActionUtilites.h"
#include "board/engine/Keys.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/GoalTypes.h"
#include "tests/support/board/FloorPorts.h"
#include "tests/support/board/MechanicStage.h"

TEST(TableClothRemovingSystemTest, FullClothIsRemovedOnceAllItsSquaresAreFree) {
    MechanicStage stage("...G ...G");
    stage.Answer<TableClothAnswers, TableClothRemovingAnswers>();
    const auto target = [&](bool isActive) -> TableClothTargetHandler& {
        return stage.memory.New<TableClothTargetHandler>(isActive, stage.memory.New<SimpleGoalType>(TypeOf<Nut>()), 1);
    };
    TableClothTargetHandler& nuts = target(true);
    stage.Put<TableClothMainTile>({0, 0},
                                  stage.factories.tiles.CreateTableClothMainTile(Size(3, 2), nuts, target(false)));
    stage.Start<TableClothRemovingSystem>();
    nuts.IncreaseFill(1);
    ActionUtilites::Lock<PhysicsKeyType>(stage.At({2, 1}));
    stage.Frame(5);
    EXPECT_FALSE(stage.At({0, 0}).componentCache.lockState->IsLocked());
    ActionUtilites::Unlock(stage.At({2, 1}));
    stage.Frame();
    EXPECT_TRUE(stage.At({2, 1}).componentCache.lockState->IsLockedBy<TableClothRemovingSystemKeyType>());
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "...G ...G");
}
