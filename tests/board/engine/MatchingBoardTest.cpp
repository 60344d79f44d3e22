/*
 * Changes a small board at random and checks that the shared MatchingBoard, which is refreshed
 * after each batch of changes, equals one built from scratch. The fresh board serves as the
 * expected value, so the test needs no results of its own.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchingBoard.h"
#include "board/engine/QueryUtilities.h"
#include "tests/support/board/BoardStage.h"

namespace {

void ChangeSomething(BoardStage& stage, Random& random) {
    const auto anySquare = [&]() -> CellStack& { return stage.At({random.Range(0, 4), random.Range(0, 3)}); };
    CellStack& square = anySquare();
    const Ptr<TileStack> tiles = square.CurrentTileStack();
    // Cases 0 to 5 have a chance of one in eight each. The default takes 6 and 7 and adds tiles,
    // which makes up for those that are popped or destroyed.
    switch (random.Index(8)) {
        case 0:
            return ActionUtilites::SwapTileStacksOf(square, anySquare());
        case 1:
            return ActionUtilites::TryLock<HitApplyingKeyType>(tiles);
        case 2:
            return ActionUtilites::TryLock<PhysicsKeyType>(tiles);
        case 3:
            return ActionUtilites::TryUnlock(tiles);
        case 4:
            // The square may have no tile stack or an empty one, so this check comes before the
            // stack is used.
            if (QueryUtilities::HasAnyTile(square)) tiles->Pop();
            return;
        case 5:
            if (tiles) tiles->Destroy();
            return;
        default:
            BoardDrawing::PutTile(square, BoardDrawing::MakeTile("RGBr*xic"[random.Index(8)]));
    }
}

}  // namespace

TEST(MatchingBoardTest, StaysUpToDateAfterRandomChanges) {
    BoardStage stage("RGBr *xic RGBR", 3);
    stage.Start<InputSystem>();
    auto& followed = stage.Controller().Shared<MatchingBoard>();
    // A batch has 0 to 3 changes, and up to 99 in every fiftieth round. With 0 changes, a refresh
    // must leave the board as it was.
    for (int i = 0; i < 2'000; ++i) {
        // Now and then there are more changes than the board records one by one.
        for (std::size_t changes = stage.memory.random.Index(i % 50 ? 4 : 100); changes > 0; --changes)
            ChangeSomething(stage, stage.memory.random);
        followed.Refresh();
        const MatchingBoard fresh(stage.Controller());
        for (int place = fresh.FirstPlace(); place < fresh.EndPlace(); ++place) {
            ASSERT_EQ(followed.ColorsAt(place), fresh.ColorsAt(place)) << "matching board differs after refresh " << i;
            ASSERT_EQ(followed.SpecialAt(place), fresh.SpecialAt(place))
                << "matching board differs after refresh " << i;
        }
    }
}
