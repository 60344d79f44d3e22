/*
 * Checks that a rock spanning several squares gives one gem per frame with hits, however many of
 * its squares are hit. Three hits at once take it from 2 to 1, and one more frees the last gem.
 */
#include "board/mechanics/RockWithGemSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

TEST(RockWithGemSystemTest, GivesAGemForEachFrameWithHits) {
    MechanicStage stage("...R ...R ..RR");
    stage.Answer<RockWithGemAnswers>();
    RockWithGem& rock = stage.Put<RockWithGem>({0, 0}, stage.factories.tiles.CreateRockWithGemTile(2));
    stage.Start<RockWithGemSystem>();
    stage.RunUntilRest();
    EXPECT_EQ(rock.CurrentLevel(), 2) << "matches beside the rock do not hit it";

    stage.Hit({{0, 0}, {1, 1}, {1, 0}});
    EXPECT_EQ(rock.CurrentLevel(), 1);
    stage.Hit({{0, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Port<RockWithGemAnswers>().gems, 2);
    EXPECT_EQ(stage.Drawing(), ".... .... ..R.");
}
