#include "board/view/BoardDimensions.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

struct LevelOnTabletTest : PlayedGame {
    // The left and right edge of a node on the screen.
    static std::pair<float, float> EdgesOf(std::string_view name) {
        const Node& node = *Scenes::FindNode(name);
        const Rect place = node.LocalRect();
        return {(node.World() * Vector3(place.x, place.y, 0)).x,
                (node.World() * Vector3(place.x + place.width, place.y, 0)).x};
    }
};

TEST_F(LevelOnTabletTest, NothingCoversTheWidestBoard) {
    Profile().SetLastUnlockedLevel(49);
    StartLevel();
    game->GetRuntime().SetScreenSize({840, 630});  // a window can be dragged to any shape
    game->Run(0.1f);
    ASSERT_EQ(Level()->GetBoardConfig().Width(), 10);
    const float half = 5 * BoardDimensions::CellSize * Level()->BoardScale();
    EXPECT_LT(EdgesOf("goalsPanel").second, -half);
    EXPECT_GT(EdgesOf("goalsPanel").first, -420);
    EXPECT_GT(EdgesOf("hammer").first, half);
    EXPECT_GT(EdgesOf("rainbowGeneratorPresenter").first, half);
    game->SavePicture("level-tablet");
    game->Tap("hammer");
    game->Run(0.5f);
    game->SavePicture("level-tablet-aiming");
    EXPECT_NEAR(EdgesOf("leftOutsideImage").second, -half, 0.1f) << "dark area ends at the edge of the board";
}

}  // namespace
