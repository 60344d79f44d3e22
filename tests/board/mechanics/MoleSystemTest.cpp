/*
 * Checks what a mole does when the sand above it is hit: it flees to sand on a neighbouring
 * square, stays if some of its own sand is left, or is caught. A table gives the sand around the
 * mole at x = 1, and one loop builds, hits and compares a fresh board for each row.
 */
#include "board/engine/Keys.h"
#include "board/mechanics/MoleSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

TEST(MoleSystemTest, FleesToAdjacentSandOrIsCaught) {
    const struct {
        const char* what;
        // One hit takes one level, so 1 leaves the mole bare and 2 leaves it covered.
        int sandLevel;
        std::initializer_list<int> otherSand;
        int lockedSquare;
        const char* after;
        int moved;
        int captured;
    } cases[] = {
        {"mole flees when its sand is gone", 1, {2}, -1, "..?..", 1, 0},
        {"mole flees when its sand is damaged but not gone", 2, {2}, -1, ".??..", 1, 0},
        {"mole stays under damaged sand without other sand beside it", 2, {3}, -1, ".?.?.", 0, 0},
        {"mole without sand is caught without other sand beside it", 1, {3}, -1, "...?.", 0, 1},
        {"mole does not flee to a locked square", 1, {0, 2}, 2, "?.?..", 1, 0},
    };
    for (const auto& each : cases) {
        MechanicStage stage(".....");
        stage.Answer<MoleAnswers>();
        Mole& mole = stage.Put<Mole>({1, 0}, stage.factories.tiles.CreateMoleTile());
        stage.Put<Sand>({1, 0}, stage.factories.tiles.CreateSandTile(each.sandLevel));
        for (int x : each.otherSand) stage.Put<Sand>({x, 0}, stage.factories.tiles.CreateSandTile(1));
        // A negative value means that no square is locked. The lock is on the square itself, not
        // on the tiles lying there.
        if (each.lockedSquare >= 0)
            stage.At({each.lockedSquare, 0}).componentCache.lockState->LockBy<HoneySystemKeyType>();
        stage.Start<MoleSystem>();
        stage.Hit({{1, 0}});
        stage.Frame(5);
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
        // Sand looks the same in the drawing with or without a mole below it, so only the counters
        // tell a mole that fled from one that stayed.
        EXPECT_EQ(stage.Port<MoleAnswers>().moved, each.moved) << each.what;
        EXPECT_EQ(stage.Port<MoleAnswers>().captured, each.captured) << each.what;
        EXPECT_EQ(mole.IsDestroyed(), each.captured > 0) << each.what;
    }
}
