/*
 * Checks which tiles MatchDetectionSystem joins into a match, and how MatchingComboSystem counts
 * matches. For detection, a helper system turns the matches of the frame into a drawing of the
 * board, so that a test compares two strings. For the combo, the tests write matches, swaps and
 * activations into the frame data themselves and read the number that reaches the presentation.
 */
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/MatchingComboSystem.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/MovePorts.h"

namespace {

// Draws the matches of the last frame: each match has its own letter, on every square that belongs to it.
struct Matches : GameplaySystem {
    using GameplaySystem::GameplaySystem;
    void Update(float dt) override {
        drawing = BoardDrawing::Write(gameplayController.GetGameBoard());
        // A row in the drawing is followed by a space, so it takes one character more than the
        // board is wide. On a board 3 wide, square {1, 2} is at 1 + 2 * 4 = 9.
        const int stride = gameplayController.GetGameBoard().GetCellStackBoard().Width() + 1;
        for (char& letter : drawing)
            if (letter != ' ') letter = '.';
        char name = 'a';
        for (const Match& match : GetFrameData<CreatedMatchesData>().data) {
            for (Ptr<TileStack> tileStack : match.tileStacks) {
                const IntVector2 position = tileStack->Parent()->Position();
                drawing[position.x + position.y * stride] = name;
            }
            ++name;
        }
    }
    std::string drawing;
};

struct MatchingStage : BoardStage {
    using BoardStage::BoardStage;
    std::string MatchesOfNextFrame() {
        Frame();
        return Get<Matches>().drawing;
    }
    // Matches is listed after the detection system, because it draws the frame data which that
    // system writes.
    void Start() { BoardStage::Start<MatchDetectionSystem, Matches>(); }
};

}  // namespace

TEST(MatchDetectionTest, JoinsCrossingRunsIntoOneMatch) {
    // Runs are joined where they share a square: an H is one match, while parallel rows without a
    // column of three stay two. In the edge case, the R at the end of the first row and the one
    // starting the second would make three in a row if the rows were read as one line.
    const struct {
        const char* name;
        const char* board;
        const char* matches;
    } cases[] = {
        {"two beads are no match", "RRG RGR GBB", "... ... ..."},
        {"a row", "GRRRR", ".aaaa"},
        {"a column", "GR BR YR GR GR", ".a .a .a .a .a"},
        {"an L", "RBG RGB RRR", "a.. a.. aaa"},
        {"a T", "RRR BRG GRB", "aaa .a. .a."},
        {"a plus", "GRB RRR BRG", ".a. aaa .a."},
        {"an H", "RBR RRR RBR", "a.a aaa a.a"},
        {"parallel rows", "RRR RRR", "aaa bbb"},
        {"a block of three by three", "RRR RRR RRR", "aaa aaa aaa"},
        {"two colours in one row", "RRRBBB", "aaabbb"},
        {"no match around the edge of the board", "GRR RBG", "... ..."},
        {"no match of pieces without a colour", "rrr *** xxx", "... ... ..."},
    };
    for (const auto& [name, board, matches] : cases) {
        SCOPED_TRACE(name);
        MatchingStage stage(board);
        stage.Start();
        EXPECT_EQ(stage.MatchesOfNextFrame(), matches);
        EXPECT_EQ(stage.MatchesOfNextFrame(), matches);  // found again until a system handles it
    }
}

TEST(MatchDetectionTest, MatchesBeadsBelowIceButNotBelowABox) {
    MatchingStage stage("RRR GGG");
    stage.Put({0, 0}, BoardDrawing::MakeTile('i'));
    stage.Put({1, 0}, BoardDrawing::MakeTile('i'));
    // The box covers the middle bead of the lower row, which leaves two separate G there. Ice on
    // the upper row hides nothing from the match.
    stage.Put({1, 1}, BoardDrawing::MakeTile('x'));
    stage.Start();
    EXPECT_EQ(stage.MatchesOfNextFrame(), "aaa ...");
}

TEST(MatchDetectionTest, WaitsForFallingTiles) {
    MatchingStage stage("RRR RBG RGB");
    stage.Start();
    // This tile ends the row, and the row shares {0, 0} with the column. While it falls, the whole
    // shape has to wait, or the column would be matched without the rest of the row.
    LockState& lock = *stage.At({2, 0}).CurrentTileStack()->componentCache.lockState;
    lock.LockBy<PhysicsKeyType>();
    EXPECT_EQ(stage.MatchesOfNextFrame(), "... ... ...");  // not even the column that crosses the row
    lock.LockBy<HitApplyingKeyType>();
    EXPECT_EQ(stage.MatchesOfNextFrame(), "a.. a.. a..");  // a tile that is being hit does not belong to the match
    lock.Release();
    EXPECT_EQ(stage.MatchesOfNextFrame(), "aaa a.. a..");
    // This locks the square itself and not its tile stack. The whole shape waits again, whereas
    // the same key on the tile merely left that tile out.
    stage.At({2, 0}).componentCache.lockState->LockBy<HitApplyingKeyType>();
    EXPECT_EQ(stage.MatchesOfNextFrame(), "... ... ...");
}

TEST(MatchingComboTest, CountsMatchesSinceThePlayersLastMove) {
    BoardStage stage("R");
    stage.Answer<ComboAnswers>();
    stage.Start<MatchingComboSystem>();
    const ComboAnswers& view = *stage.Controller().GetPresentationHandler<ComboAnswers>();
    const auto makeMatches = [&stage](int count) {
        for (int i = 0; i < count; ++i) stage.Data<CreatedMatchesData>().data.push_back({});
        stage.Frame();
    };
    makeMatches(2);
    EXPECT_EQ(view.combo, 2);
    // A frame without matches does not reset the combo, so the next match makes it 2 + 1 = 3.
    stage.Frame();
    makeMatches(1);
    EXPECT_EQ(view.combo, 3);
    stage.Data<SuccessfulUserActivationData>().targets.push_back(nullptr);
    stage.Frame();
    makeMatches(1);
    EXPECT_EQ(view.combo, 1);
    // The swap is in the same frame as the matches it causes. The reset has to come before the
    // count: 0 + 2 = 2, neither 1 + 2 = 3 nor 0.
    stage.Data<SuccessfulSwapsData>().data.push_back({});
    makeMatches(2);
    EXPECT_EQ(view.combo, 2);
}
