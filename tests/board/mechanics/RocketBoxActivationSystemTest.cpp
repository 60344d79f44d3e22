#include "board/engine/Keys.h"
#include "board/mechanics/RocketBoxActivationSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

namespace {

struct RocketBoxStage : MechanicStage {
    RocketBoxStage(std::string_view drawing, std::initializer_list<IntVector2> boxes) : MechanicStage(drawing) {
        Answer<RocketBoxAnswers>();
        for (IntVector2 position : boxes)
            BoardStage::Put(position, factories.tiles.CreateRocketBoxTile(TileColor::Red));
        BoardStage::Start<RocketHitHandlingSystem, HitGenerationSystem, HitApplyingSystem, RocketBoxActivationSystem,
                          DestructionSystem>();
    }
};

}  // namespace

TEST(RocketBoxActivationSystemTest, FiresThreeRocketsOnceAndIsGone) {
    const struct {
        const char* what;
        const char* before;
        std::initializer_list<IntVector2> boxes;
        std::size_t rockets;
        int left;
    } cases[] = {
        {"three beads of many", ".RGBRG", {{0, 0}}, 3, 2},
        {"fewer when there are fewer", ".Rx##x", {{0, 0}}, 1, 2},
        {"none when there is none", ".##xx#", {{0, 0}}, 0, 2},
        {"each box its own", "..RGBRGYB", {{0, 0}, {1, 0}}, 6, 1},
    };
    for (const auto& each : cases) {
        RocketBoxStage stage(each.before, each.boxes);
        stage.Hit(each.boxes);
        stage.Hit({{0, 0}});
        stage.RunUntilRest();
        EXPECT_EQ(stage.Port<RocketBoxAnswers>().rockets, each.rockets) << each.what;
        const std::string after = stage.Drawing();
        EXPECT_EQ(std::ranges::count_if(after, [](char letter) { return letter != '.' && letter != '#'; }), each.left)
            << each.what << ": " << after;
    }
}

TEST(RocketBoxActivationSystemTest, StaysWhileSomebodyHoldsIt) {
    RocketBoxStage stage(".RGB", {{0, 0}});
    stage.At({0, 0}).CurrentTileStack()->componentCache.lockState->LockBy<HoneySystemKeyType>();
    stage.Hit({{0, 0}});
    stage.Frame(3);
    EXPECT_EQ(stage.Port<RocketBoxAnswers>().rockets, 0u);
}
