/*
 * Follows two butterflies through two counted moves, checking when input is locked and when a new
 * butterfly may come. The first move makes them climb and holds new ones back; the second finds
 * them blocked, so new ones are allowed at once.
 */
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "tests/support/board/GrowthPorts.h"
#include "tests/support/board/MechanicStage.h"

TEST(ButterflyBoardMovementSystemTest, ButterfliesClimbAfterAMoveBeforeNewOnesCome) {
    MechanicStage stage("RG .B .Y");
    stage.Answer<ButterflyAnswers>();
    for (int y = 1; y < 3; ++y)
        stage.Put<Butterfly>({0, y}, stage.factories.tiles.CreateButterflyTile(TileColor::Purple));
    stage.Start<ButterflyBoardMovementStateDeterminer, ButterflyBoardMovementSystem>();
    const ButterflyTileSourceGenerationCondition condition;
    const auto mayCome = [&](IntVector2 position) {
        return condition.IsSatisfied(stage.At(position), stage.Controller());
    };
    stage.CountMove();
    EXPECT_TRUE(stage.Data<InputControlData>().IsLocked());
    EXPECT_FALSE(mayCome({1, 2}));
    while (stage.Data<InputControlData>().IsLocked()) stage.Frame();
    // The red bead that both butterflies passed has gone from the top of the column to its bottom.
    EXPECT_EQ(stage.Drawing(), "?G ?B RY");
    stage.RunUntilRest();
    EXPECT_FALSE(mayCome({1, 2})) << "new butterflies come only right after the climb";
    stage.CountMove();
    // One butterfly is at the top edge and the other is right below it, so neither has a place to
    // go.
    EXPECT_FALSE(stage.Data<InputControlData>().IsLocked()) << "input stays unlocked when no butterfly can climb";
    EXPECT_TRUE(mayCome({1, 2}));
    EXPECT_FALSE(mayCome({0, 0})) << "new butterfly does not replace another one";
}
