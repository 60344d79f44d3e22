/*
 * Plays matches and direct hits against blankets held by ropes and checks which rope is cut and
 * when the blanket goes. BlanketStage registers BlanketAnswers before the systems start; these
 * answer for the presentation and record the side of each hit, which the tests read back. A
 * blanket goes when it has no ropes left, and connected blankets wait for each other.
 */
#include <gmock/gmock.h>

#include "board/mechanics/BlanketSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

using testing::ElementsAre;
using Side = BlanketRopeDirection;

namespace {

struct BlanketStage : MechanicStage {
    explicit BlanketStage(std::string_view drawing) : MechanicStage(drawing) { Answer<BlanketAnswers>(); }

    Blanket& PutBlanket(IntVector2 position, const OrderedMap<BlanketRopeDirection, int>& ropes) {
        return Put<Blanket>(position, factories.tiles.CreateBlanketTile(ropes));
    }
};

}  // namespace

TEST(BlanketSystemTest, HitCutsTheRopeOnItsSide) {
    const struct {
        const char* what;
        const char* before;
        OrderedMap<BlanketRopeDirection, int> ropes;
        const char* after;
        BlanketRopeDirection cut;
    } cases[] = {
        {"blanket is destroyed with its last rope", "GRRR B..G YBGB", {{Side::Up, 1}}, "G... B..G YBGB", Side::Up},
        {"blanket with one of two ropes left stays",
         "GRRR B..G YBGB",
         {{Side::Left, 1}, {Side::UpRight, 1}},
         "G... B?.G YBGB",
         Side::UpRight},
        {"rope of two layers holds after one hit", "GBBG Y..G YRRR", {{Side::Down, 2}}, "GBBG Y?.G Y...", Side::Down},
        {"no rope is cut on a side without one", "GRRR B..G YBGB", {{Side::Down, 1}}, "G... B?.G YBGB", Side::None},
    };
    // The blanket lies on (1, 1). The matched beads at x = 1 and x = 2 both touch it, one straight
    // and one diagonally, yet a match is one hit and leaves one entry in hitRopes. A hit that
    // finds no rope on its side is recorded too, as Side::None.
    for (const auto& each : cases) {
        BlanketStage stage(each.before);
        stage.PutBlanket({1, 1}, each.ropes);
        stage.Start<BlanketSystem>();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
        EXPECT_THAT(stage.Port<BlanketAnswers>().hitRopes, ElementsAre(each.cut)) << each.what;
    }
}

TEST(BlanketSystemTest, TwoMatchesAtOnceAreTwoHits) {
    BlanketStage stage("GRRR B..G YBBB");
    stage.PutBlanket({1, 1}, {{Side::Up, 2}});
    stage.Start<BlanketSystem>();
    stage.RunUntilRest();
    // The rope has two layers and only the red match lies on its side. The blanket can be gone
    // only if the blue match below took a layer as well.
    EXPECT_EQ(stage.Drawing(), "G... B..G Y...");
}

TEST(BlanketSystemTest, ConnectedBlanketsAreDestroyedTogether) {
    BlanketStage stage("... ...");
    Blanket* blankets[] = {&stage.PutBlanket({0, 0}, {{Side::Up, 1}}),
                           &stage.PutBlanket({0, 1}, {{Side::Left, 1}, {Side::Right, 1}}),
                           &stage.PutBlanket({1, 1}, {})};
    // Links are entered in both directions and only between neighbours. The first and the third
    // blanket are connected through the second alone, so the group has to be followed from link to
    // link.
    for (int i = 0; i < 2; ++i) {
        blankets[i]->connectedTiles.Add(*blankets[i + 1], Direction::None);
        blankets[i + 1]->connectedTiles.Add(*blankets[i], Direction::None);
    }
    stage.PutBlanket({2, 0}, {});
    stage.Start<BlanketSystem>();
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?.. ??.") << "blanket without ropes and connections is destroyed at once";
    // The group has three ropes, one on (0, 0) and two on (0, 1). These two hits leave one rope,
    // which holds all three blankets until the third hit.
    stage.Hit({{0, 0}});
    stage.Hit({{0, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "?.. ??.");
    stage.Hit({{0, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "... ...");
    EXPECT_EQ(stage.Port<BlanketAnswers>().rows.size(), 2u);
    EXPECT_TRUE(stage.Controller().IsDeactive<BlanketSystem>());
}
