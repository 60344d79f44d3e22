#include "board/engine/Keys.h"
#include "board/mechanics/MoleSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

TEST(MoleSystemTest, FleesUnderTheSandBesideItOrIsCaught) {
    const struct {
        const char* what;
        int sandLevel;
        std::initializer_list<int> otherSand;
        int held;
        const char* after;
        int moved;
        int captured;
    } cases[] = {
        {"it flees when its sand is gone", 1, {2}, -1, "..?..", 1, 0},
        {"and while it is not", 2, {2}, -1, ".??..", 1, 0},
        {"it stays under its sand with nowhere to go", 2, {3}, -1, ".?.?.", 0, 0},
        {"it is caught without it", 1, {3}, -1, "...?.", 0, 1},
        {"it does not go where somebody is at work", 1, {0, 2}, 2, "?.?..", 1, 0},
    };
    for (const auto& each : cases) {
        MechanicStage stage(".....");
        stage.Answer<MoleAnswers>();
        Mole& mole = stage.Put<Mole>({1, 0}, stage.factories.tiles.CreateMoleTile());
        stage.Put<Sand>({1, 0}, stage.factories.tiles.CreateSandTile(each.sandLevel));
        for (int x : each.otherSand) stage.Put<Sand>({x, 0}, stage.factories.tiles.CreateSandTile(1));
        if (each.held >= 0) stage.At({each.held, 0}).componentCache.lockState->LockBy<HoneySystemKeyType>();
        stage.Start<MoleSystem>();
        stage.Hit({{1, 0}});
        stage.Frame(5);
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
        EXPECT_EQ(stage.Port<MoleAnswers>().moved, each.moved) << each.what;
        EXPECT_EQ(stage.Port<MoleAnswers>().captured, each.captured) << each.what;
        EXPECT_EQ(mole.IsDestroyed(), each.captured > 0) << each.what;
    }
}
