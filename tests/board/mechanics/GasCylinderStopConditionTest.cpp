/*
 * Checks that a cylinder that has run out ends the level only when its stack is no longer locked,
 * and that extra moves lift the condition again.
 */
#include "board/engine/Keys.h"
#include "board/engine/LevelStoppingSystem.h"
#include "board/mechanics/GasCylinderStopCondition.h"
#include "board/model/kinds/Countdowns.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

TEST(GasCylinderStopConditionTest, IsSatisfiedOnceAnExpiredCylinderRests) {
    BoardStage stage("G.");
    GasCylinder& gasCylinder = *As<GasCylinder>(stage.factories.tiles.CreateGasCylinder(TileColor::Red, 1));
    stage.Put({1, 0}, gasCylinder);
    stage.Answer<TouchAnswers>();
    stage.Set<LevelStoppingSystem>();
    auto& condition = stage.memory.New<GasCylinderStopCondition>(stage.Controller());
    stage.Get<LevelStoppingSystem>().AddStopCondition(condition);
    stage.Start();
    EXPECT_FALSE(condition.IsSatisfied());

    LockState& lock = *stage.At({1, 0}).CurrentTileStack()->componentCache.lockState;
    lock.LockBy<PhysicsKeyType>();
    // Lowers a countdown of 1 twice, so the condition must also hold for a cylinder that is past
    // its end.
    for (int quickMove = 0; quickMove < 2; ++quickMove) gasCylinder.DecrementCountdown();
    stage.Data<UserMovementData>().moves = 1;
    stage.Frame();
    EXPECT_FALSE(condition.IsSatisfied());
    lock.Release();
    EXPECT_TRUE(condition.IsSatisfied());
    condition.AddExtraMove(5);
    EXPECT_FALSE(condition.IsSatisfied());
    // The countdown becomes exactly 5: the step beyond zero is not taken off the extra moves.
    EXPECT_EQ(gasCylinder.CurrentCountdown(), 5);
}
