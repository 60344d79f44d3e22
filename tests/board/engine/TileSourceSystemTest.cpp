#include "board/engine/PhysicsSystem.h"
#include "board/engine/TileSourceSystem.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/FallRules.h"

TEST(TileSourceSystemTest, RefillsTheBoard) {
    BoardStage stage("..B ... x..");
    stage.AddSources();
    stage.Set<TileSourceSystem, PhysicsSystem>();
    MakeBeadsOf({TileColor::Red}, stage.Get<TileSourceSystem>());
    stage.Start();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "RRR RRR xRB");
}
