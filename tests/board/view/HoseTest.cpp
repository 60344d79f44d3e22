/*
 * Follows a hose as hits roll it up from its head towards its tail. The fixture lays four pieces
 * on a board, links each to the next by its square index and finds the head. Each hit is written
 * into the frame's data, and the tests then watch which clips play, where the head reappears and
 * how the last piece leaves. The remaining tests count the visible nozzles and call the roll
 * handler directly.
 */
#include <gtest/gtest.h>

#include "board/engine/Records.h"
#include "board/mechanics/HoseSystem.h"
#include "tests/board/view/PlayedLevel.h"
#include "tests/support/ExpectedErrors.h"

namespace {

// A hose that goes from its head to the right, down, and back to its tail.
struct HoseTest : testing::Test {
    HoseTest() {
        DrawnLevel level(game.level.items, "..... ..... .....");
        // The board is 5 wide, so the indices mean squares 0, 1, then 1, 1, then 2, 1, and 2, 2
        // below the bend.
        const std::pair<int, const char*> pieces[] = {
            {5, "HoseHeadRight"}, {6, "HoseBodyLeftRight"}, {7, "HoseBodyDownLeft"}, {12, "HoseTailUp"}};
        for (std::size_t i = 0; i < std::size(pieces); ++i) {
            level.cells[pieces[i].first].itemsArr = {*game.level.items.Find(pieces[i].second)};
            HosePathBoardSpecificConfig& path = level.hosePathBoardSpecificConfigs.emplace_back(pieces[i].first);
            // Each piece points to the next, 5 to 6 to 7 to 12, and -1 ends the path at the tail.
            path.nextCellIndex = i + 1 < std::size(pieces) ? pieces[i + 1].first : -1;
        }
        game.PlayForever(std::move(level));
        head = QueryUtilities::FindFirstTileInBoard<HoseHead>(game.level.controller->GetGameBoard());
        game.Run(0.3f);
    }
    // The hit goes to wherever the head is now, so repeated calls follow it along the hose.
    void Hit() {
        game.level.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>()->tileStacksHitData.push_back(
            {head->Parent(), GeneralHitCause, HitType::Direct});
        game.Step(3);
    }

    PlayedLevel game{Stage::Show::Pictures};
    Ptr<HoseHead> head;
};

}  // namespace

TEST_F(HoseTest, RollsUpFromItsHead) {
    const Node& view = PresenterOf(*head)->GetNode();
    game.SavePicture("hose-1");
    Hit();
    // While the hose rolls, the head's own view is hidden and the next piece plays the roll in its
    // place.
    EXPECT_FALSE(view.IsActiveInTree());
    EXPECT_EQ(PresenterOf(*head->NextTile())->GetRig()->PlayingClip(), "roll-from-left");
    EXPECT_EQ(PresenterOf(*head->NextTile()->NextTile())->GetRig()->PlayingClip(), "hit");
    game.Run(0.12f);
    game.SavePicture("hose-2");
    // The second effect must not cut the roll short, or the head might never be shown again.
    PresenterOf(*head->NextTile())->PlayHitEffect({});  // something else hits it meanwhile
    game.Run(0.4f);
    EXPECT_TRUE(view.IsActiveInTree());
    EXPECT_EQ(head->Parent()->Parent()->Position(), IntVector2(1, 1));
    game.SavePicture("hose-3");
    Hit();
    game.Run(0.12f);
    game.SavePicture("hose-4");
    // The angle is read as soon as the head is visible again, while the nozzle is still turning.
    ASSERT_TRUE(game.RunUntil([&view] { return view.IsActiveInTree(); }, 1));
    EXPECT_GT(view.FindNode("nozzle")->Angle(), 45) << "hose nozzle turns into the bend";
    game.Run(0.4f);
    game.SavePicture("hose-5");
    Hit();
    game.Run(0.15f);
    game.SavePicture("hose-6");
    float size = 1;
    const Tile& tail = *head->NextTile();
    // The size is read before each step, so it ends as the last scale seen before the view was
    // removed.
    for (; PresenterOf(tail); game.Step()) size = PresenterOf(tail)->GetNode().Scale().x;
    EXPECT_LT(size, 0.5f) << "hose that no goal needs shrinks away";
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(HoseTest, ShowsExactlyOneNozzleWhileRollingUp) {
    Hit();
    for (int frame = 0; frame < 30; ++frame) {
        int heads = 0;
        for (const Ref<Image>& image : game.level.board->GetNode().FindAll<Image>())
            heads += image->GetNode().IsActiveInTree() && image->SpritePath() == "board/hose-nozzle";
        EXPECT_EQ(heads, 1) << frame;
        game.Step();
    }
}

TEST_F(HoseTest, RollCompletesWithoutAClipForItsDirection) {
    // The message is announced beforehand, because it is expected and must not fail the test.
    ExpectError("Couldn't find Destroy animation for direction: None");
    int completed = 0;
    Living owner;
    game.level.controller->GetPresentationHandler<HosePresentationHandler>()->Roll(
        *head, Direction::None, {owner, [&completed] { ++completed; }});
    // With no clip to wait for, completion has to come within the call, or the hose would hold up
    // the level.
    EXPECT_EQ(completed, 1);
}
