/*
 * Checks how a vase loses its flowers to matches and direct hits and when it disappears. The stage
 * places vases of a given size and flower list. The tests compare the flowers left, the destroyed
 * flowers in the frame data and those reported to the view.
 */
#include <gmock/gmock.h>

#include "board/mechanics/VaseSystem.h"
#include "tests/support/board/MechanicStage.h"
#include "tests/support/board/ObstaclePorts.h"

using testing::ElementsAre;

namespace {

struct VaseStage : MechanicStage {
    explicit VaseStage(std::string_view drawing) : MechanicStage(drawing) { Answer<VaseAnswers>(); }

    Vase& PutVase(IntVector2 position, Size size, const std::vector<TileColor>& flowers) {
        return Put<Vase>(position, factories.tiles.CreateVaseTile(flowers, size));
    }
};

}  // namespace

TEST(VaseSystemTest, MatchRemovesTheNextFlowerOfItsColor) {
    // The vase covers squares 0 and 1 of the lower row, right below a ready match of three. In the
    // first case the match touches both squares, yet of two red flowers one is left.
    const struct {
        const char* what;
        const char* before;
        std::vector<TileColor> flowers;
        const char* after;
        int left;
    } cases[] = {
        {"vase loses one flower a frame, however many of its squares are hit",
         "RRR ..G",
         {TileColor::Red, TileColor::Red},
         "... ??G",
         1},
        {"match of another colour removes no flower", "GGG ..B", {TileColor::Red, TileColor::Green}, "... ??B", 2},
        {"vase is destroyed with its last flower", "RRR ..G", {TileColor::Red}, "... ..G", 0},
    };
    for (const auto& each : cases) {
        VaseStage stage(each.before);
        Vase& vase = stage.PutVase({0, 1}, {2, 1}, each.flowers);
        stage.Start<VaseSystem>();
        // The three beads match from the start, so letting the board settle is enough and no swap
        // is needed.
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
        EXPECT_EQ(vase.RemainingFlowersCount(), each.left) << each.what;
    }
}

// The view is told of every flower but the last, which goes with the vase.
TEST(VaseSystemTest, RemovedFlowersCountAsDestroyed) {
    VaseStage stage("....");
    stage.PutVase({0, 0}, {1, 1}, {TileColor::Red, TileColor::Blue});
    stage.PutVase({1, 0}, {2, 1}, {TileColor::Green, TileColor::Pink});
    // Collects the flowers among the destroyed tiles of each frame, to compare them with what the
    // view was told.
    struct Counting : GameplaySystem {
        explicit Counting(GameplayController& controller) : GameplaySystem(controller) {}
        void Update(float dt) override {
            for (Ptr<Tile> tile : GetFrameData<DestroyedObjectsData>().tiles)
                if (const Ptr<VaseFlower> flower = As<VaseFlower>(tile)) flowers.push_back(flower->Color);
        }
        std::vector<TileColor> flowers;
    };
    stage.Start<VaseSystem, Counting>();
    // The second vase covers squares 1 and 2, so its Green goes first and Red of the first vase
    // follows. The hit on square 1 meets the second vase again in the same frame and takes nothing
    // more.
    stage.Hit({{2, 0}, {0, 0}, {1, 0}});
    EXPECT_THAT(stage.Get<Counting>().flowers, ElementsAre(TileColor::Green, TileColor::Red));
    EXPECT_THAT(stage.Port<VaseAnswers>().flowers, ElementsAre(TileColor::Green, TileColor::Red));
    // Blue is the last flower of the first vase: it is recorded as destroyed, but the view's list
    // stays at two.
    stage.Hit({{0, 0}});
    EXPECT_EQ(stage.Get<Counting>().flowers.back(), TileColor::Blue);
    EXPECT_EQ(stage.Port<VaseAnswers>().flowers.size(), 2u);
}

TEST(VaseSystemTest, DeactivatesItselfWithoutVases) {
    VaseStage stage("R");
    stage.Start<VaseSystem>();
    // Holds right after the start, with no frame run by the test.
    EXPECT_TRUE(stage.Controller().IsDeactive<VaseSystem>());
}
