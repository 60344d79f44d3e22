/*
 * Hits, fills or moves pieces that have a look of their own and checks how their views react over
 * time. Many tests fill the fixture's config first, call Play, change the model or queue a hit,
 * and then run the game for fractions of a second to catch a view halfway. Others play a drawing
 * or a trial level directly and leave config unused. Where pieces are removed or uncovered, a test
 * often waits for the board to rest and then compares all views with the model.
 */
#include <gtest/gtest.h>

#include "board/mechanics/BlanketSystem.h"
#include "board/mechanics/StitchBoxSystem.h"
#include "board/mechanics/TableClothRemovingSystem.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/TableCloth.h"
#include "board/view/BorderPresentationHandler.h"
#include "board/view/CellPresenter.h"
#include "board/view/pieces/BeachBallTilePresenter.h"
#include "board/view/pieces/BlanketTilePresenter.h"
#include "board/view/pieces/TableClothTilePresenter.h"
#include "board/view/ports/BalloonRopePresentationHandler.h"
#include "board/view/screen/HedgesBounceController.h"
#include "tests/board/view/PlayedLevel.h"
#include "tests/support/board/TrialLevels.h"

namespace {

// Put, Clear and PutBlanket edit config, so they belong before Play, which hands it to the game.
struct ReactingPiecesTest : testing::Test, Living {
    ReactingPiecesTest() {
        // Unlike PlayForever, the Play used below adds no goal, so the one that keeps the level
        // going is added here.
        config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1000});
    }
    // Replaces everything that lay in the square by this one item. The returned cell index links
    // further settings, such as rope or connections, to the same square.
    int Put(std::string_view item, IntVector2 square) {
        const int index = config.IndexOf(square);
        config.cells[std::size_t(index)].itemsArr = {*game.level.items.Find(item)};
        return index;
    }
    void Clear(IntVector2 square) { config.cells[std::size_t(config.IndexOf(square))].itemsArr.clear(); }
    // The connections are stored with this blanket alone, so two joined blankets must each name
    // the other.
    void PutBlanket(IntVector2 square, BlanketRopeDirection rope, int hits, std::vector<IntVector2> connected) {
        BlanketBoardSpecificConfig& blanket = config.blanketBoardSpecificConfigs.emplace_back(Put("Blanket", square));
        blanket.RopeConfigs = {{rope, hits}};
        blanket.ConnectedTilesPositions = std::move(connected);
    }
    void Play() { game.Play(static_cast<const BoardConfig&>(config)); }
    // Queues the hit in the data of the current frame instead of calling the tile, so it passes
    // through the game's own systems. The step lets them handle it, and a reaction can be checked
    // right after. The hit carries no color.
    void Hit(IntVector2 square) {
        game.level.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>()->tileStacksHitData.push_back(
            {game.At(square).CurrentTileStack(), GeneralHitCause, HitType::Direct});
        game.Step();
    }
    // Looks up the top tile anew at each call, so once that tile is removed the result belongs to
    // whatever lay below. The square must hold a tile that has a view.
    Node& ViewAt(IntVector2 square) { return PresenterOf(game.At(square).CurrentTileStack()->Top())->GetNode(); }

    // Must stay before config, which is built from this game's items.
    PlayedLevel game{Stage::Show::Pictures};
    DrawnLevel config{game.level.items, "....... ....... ....... ....... ......."};
};

}  // namespace

TEST_F(ReactingPiecesTest, BlanketRopeWearsDownWithEachHit) {
    PutBlanket({3, 2}, BlanketRopeDirection::UpLeft, 2, {});
    Play();
    const auto ropes = ViewAt({3, 2}).FindAll<BlanketRopeTilePresenter>();
    ASSERT_EQ(ropes.size(), 1u);
    const Rig& rope = *ropes[0]->GetNode().Get<Rig>();
    // The sprite number is the hits left, so it falls from 2 to 1, while the clip names count
    // upwards: "1_2" for the first hit and "2_3" for the second.
    const auto picture = [&ropes] { return ropes[0]->GetNode().Get<Image>()->SpritePath(); };
    EXPECT_EQ(picture(), "board/blanket-rope-2");
    Hit({3, 2});
    EXPECT_EQ(rope.PlayingClip(), "1_2");
    game.Run(0.1f);
    game.SavePicture("blanket-hit");
    // The new sprite is checked half a second after the hit, when the clip has had time to play.
    game.Run(0.4f);
    EXPECT_EQ(picture(), "board/blanket-rope-1");
    Hit({3, 2});
    EXPECT_EQ(rope.PlayingClip(), "2_3");
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(ReactingPiecesTest, ConnectedBlanketsDisappearRowByRow) {
    // Forms a chain of three, {2, 1} to {3, 1} to {3, 2}, with each link named from both ends.
    // Just the first has a rope, so a single hit there sets off all of them.
    PutBlanket({2, 1}, BlanketRopeDirection::Up, 1, {{3, 1}});
    PutBlanket({3, 1}, BlanketRopeDirection::None, 0, {{2, 1}, {3, 2}});
    PutBlanket({3, 2}, BlanketRopeDirection::None, 0, {{3, 1}});
    Play();
    game.SavePicture("blankets");
    Hit({2, 1});
    game.Run(0.18f);
    game.SavePicture("blankets-going");
    const auto edge = game.level.board->GetNode().FindNode("blanket")->Get<BorderPresentationHandler>();
    EXPECT_EQ(edge->PieceAt({2, 1}), "") << "border of a blanket goes at once, so no empty frame stays behind";
    EXPECT_LT(ViewAt({2, 1}).Scale().y, 0.9f);
    // The two blankets of row 1 shrink in step, while the one in row 2 is still at full height.
    // After 0.2 s more, row 1 is flat and row 2 is shrinking.
    EXPECT_EQ(ViewAt({2, 1}).Scale(), ViewAt({3, 1}).Scale());
    EXPECT_EQ(ViewAt({3, 2}).Scale().y, 1);
    game.Run(0.2f);
    EXPECT_EQ(ViewAt({2, 1}).Scale().y, 0);
    EXPECT_LT(ViewAt({3, 2}).Scale().y, 0.9f);
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(ReactingPiecesTest, ConnectedStitchBoxesDisappearOneByOne) {
    const std::vector<IntVector2> squares = {{2, 1}, {3, 1}, {3, 2}};
    for (std::size_t i = 0; i < squares.size(); ++i) {
        auto& box = config.stitchBoxBoardSpecificConfigs.emplace_back(Put("StitchBoxBlue1", squares[i]));
        // Links each box to the one before and the one after it. The middle box {3, 1} thus names
        // both {2, 1} and {3, 2}, and the end boxes name one neighbor.
        if (i > 0) box.ConnectedTilesPositions.push_back(squares[i - 1]);
        if (i + 1 < squares.size()) box.ConnectedTilesPositions.push_back(squares[i + 1]);
    }
    Play();
    game.SavePicture("stitch-boxes");
    // Counts active children, because a connector that is not in use may be hidden and still be a
    // child.
    const auto connectors = [this](IntVector2 square) {
        std::vector<Vector2> places;
        for (Node& child : ViewAt(square).Children())
            if (child.IsActive()) places.push_back(child.Position().Flat());
        return places;
    };
    // One connector points left to {2, 1} and one down to {3, 2}: rows count downwards on the
    // board, but y grows upwards in the view.
    EXPECT_EQ(connectors({3, 1}), (std::vector<Vector2>{{-32, 0}, {0, -32}}));
    Hit({2, 1});
    game.Run(0.16f);
    game.SavePicture("stitch-boxes-going");
    // The removal runs along the chain: the middle box has already lost both connectors while the
    // last box still has its own.
    EXPECT_EQ(connectors({3, 1}).size(), 0u);
    EXPECT_EQ(connectors({3, 2}).size(), 1u);
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(ReactingPiecesTest, BeachBallLosesItsColorsAndBursts) {
    Put("BeachBall", {2, 1});
    // The ball covers two by two squares, so the other three must hold no pieces.
    for (const IntVector2 covered : {IntVector2{3, 1}, IntVector2{2, 2}, IntVector2{3, 2}}) Clear(covered);
    Play();
    Tile& ball = game.At({2, 1}).CurrentTileStack()->Top();
    EXPECT_EQ(ViewAt({2, 1}).FindAll<BeachBallColorPresenter>().size(), 4u);
    // Hits the tile directly, since a color has to be given and the fixture's Hit has none.
    ball.Hit(HitType::Side, {.color = TileColor::Red});
    game.Run(0.2f);
    game.SavePicture("beach-ball-red");
    game.Run(0.4f);
    for (const auto& part : ViewAt({2, 1}).FindAll<BeachBallColorPresenter>())
        EXPECT_EQ(part->GetNode().Get<Image>()->Alpha(), part->GetColor() == TileColor::Red ? 0 : 1);
    // With red gone, these three finish the ball. It is still idle after 0.2 s and plays its
    // activation by 0.6 s.
    for (const TileColor color : {TileColor::Blue, TileColor::Green, TileColor::Yellow})
        ball.Hit(HitType::Side, {.color = color});
    game.Run(0.2f);
    EXPECT_EQ(PresenterOf(ball)->GetRig()->PlayingClip(), "idle") << "beach ball waits a moment before it bursts";
    game.Run(0.4f);
    EXPECT_EQ(PresenterOf(ball)->GetRig()->PlayingClip(), "activation");
    game.SavePicture("beach-ball-turns");
    game.Run(0.4f);
    game.SavePicture("beach-ball-bursts");
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(ReactingPiecesTest, CompassTurnsAQuarterAfterEachMove) {
    Put("Compass", {3, 2});
    Play();
    const auto angle = [this] { return ViewAt({3, 2}).FindNode("needle")->Angle(); };
    // Each move turns the needle by -90 degrees: from 0 to -90, then to -180, which is the same as
    // 180, then to 90 and back to 0.
    for (const float expected : {-90.f, 180.f, 90.f, 0.f}) {
        // Reports a move in the frame's data without moving a piece, so the compass reacts but the
        // board stays as it is.
        game.level.controller->FrameCenteredBlackBoard().GetComponent<UserMovementData>()->moves = 1;
        game.Run(0.2f);
        game.SavePicture("compass");
        game.Run(0.5f);
        // The remainder drops full turns, so 270 and -90 count as equal: their difference of 360
        // becomes 0.
        EXPECT_NEAR(std::remainder(angle() - expected, 360), 0, 0.01f);
    }
}

TEST_F(ReactingPiecesTest, HitCleansADirtyBeadWithoutRemovingIt) {
    Play();
    ColoredBead& bead = *As<ColoredBead>(game.At({3, 2}).CurrentTileStack()->Top());
    bead.SetDirtinessState(DirtinessState::Dirty);
    // The drawing does not fix the bead's color, so the tests below compare just the start of the
    // sprite name.
    const auto picture = [this] { return ViewAt({3, 2}).Get<Image>()->SpritePath(); };
    EXPECT_TRUE(picture().starts_with("board/dirty-bead-")) << picture();
    game.Run(0.5f);
    Hit({3, 2});
    EXPECT_TRUE(picture().starts_with("board/bead-")) << picture();
    game.Run(0.08f);
    game.SavePicture("bead-cleaned");
    ASSERT_TRUE(game.WaitForTurn());
    // The first hit takes the dirt and not the bead, so its view must still be there when the
    // board rests.
    EXPECT_TRUE(PresenterOf(bead));
    game.ExpectAllIsShown();
}

TEST_F(ReactingPiecesTest, LilyPadAnimatesWhenItGrowsOrShrinks) {
    // Added to what the cell already has, so the square keeps its ground and its piece.
    config.cells.front().cItemsArr.push_back(*game.level.items.Find("LilyPadBud1"));
    Play();
    LilyPadBud& bud = *game.At({0, 0}).GetAttachment<LilyPadBud>();
    const CellAttachmentPresenter& pad = *bud.GetComponent<CellAttachmentPresenter>();
    // Grow and Shrink must start their clips within the call, as no frame is stepped before the
    // checks.
    bud.Grow();
    EXPECT_EQ(pad.GetRig()->PlayingClip(), "grow");
    game.SavePicture("lily-pad-grows");
    bud.Shrink();
    EXPECT_EQ(pad.GetRig()->PlayingClip(), "shrink");
}

TEST_F(ReactingPiecesTest, WaterAndGrassKeepTheirSizeWhenHit) {
    // The river replaces the whole content of its cell and has no piece on it, while the grass is
    // laid on top of an ordinary cell.
    config.cells[0].cItemsArr = {*game.level.items.Find("River")};
    config.cells[0].itemsArr.clear();
    config.cells[1].cItemsArr.push_back(*game.level.items.Find("Grass2"));
    Play();
    for (const int x : {0, 1}) {
        CellStack& square = game.At({x, 0});
        // Asks for the hit effect alone, so neither cell changes in the model. Three frames later
        // a pulse in size would be visible.
        game.level.controller->GetPresentationHandler<CellStackHitPresentationHandler>()->ExecuteEffectOn(square);
        game.Step(3);
        EXPECT_EQ(square.Top().GetComponent<CellPresenter>()->GetNode().Scale(), Vector3(1, 1, 1))
            << "water and grass keep their size, so no ground shows between squares";
    }
}

TEST_F(ReactingPiecesTest, HedgeBouncesWhenAPieceFallsThroughIt) {
    game.Play("... hhh ... ...");
    // The controller needs the gameplay controller, so it can be set up just after the level has
    // started.
    game.Root().AddScript<HedgesBounceController>().Setup(*game.level.controller);
    const Rig& hedge = *game.At({1, 1}).Top().GetComponent<CellPresenter>()->GetRig();
    const auto bounces = [&hedge] { return hedge.PlayingClip() == "bounce"; };
    // Nothing falls yet, so a bounce during this half second would have another cause.
    EXPECT_FALSE(game.RunUntil(bounces, 0.5f));
    // Empties the bottom square of the column, so the pieces above move down and one has to pass
    // the hedge in row 1.
    game.At({1, 3}).CurrentTileStack()->Destroy();
    EXPECT_TRUE(game.RunUntil(bounces, 1));
}

TEST_F(ReactingPiecesTest, TableClothCountsDownAndRollsUp) {
    game.Play(ReadTrialLevel("trial-machines", game.level.items));
    const auto cloth = QueryUtilities::FindFirstTileInBoard<TableClothMainTile>(game.level.controller->GetGameBoard());
    const auto baskets = PresenterOf(*cloth)->GetNode().FindAll<BasketInfo>();
    ASSERT_EQ(baskets.size(), 1u) << "table cloth has one basket panel, which is for two goals";
    const BasketInfo& basket = *baskets[0];
    // Nothing is filled yet, so the counter shows the full target.
    EXPECT_EQ(basket.counterTexts.at(0)->GetText(), std::to_string(cloth->firstTarget.targetNumber));
    // Fills the first goal in one go. Its counter gives way to the completed mark at once, while
    // the counter of the second goal stays.
    cloth->firstTarget.IncreaseFill(cloth->firstTarget.targetNumber);
    EXPECT_FALSE(basket.counterTexts[0]->GetNode().IsActive());
    EXPECT_TRUE(basket.completedVisuals.at(0)->IsActive());
    EXPECT_TRUE(basket.counterTexts[1]->GetNode().IsActive());
    game.Run(0.4f);
    game.SavePicture("table-cloth-filled");
    int removed = 0;
    // Calls the port directly, so the cloth rolls up although its second goal is not filled. The
    // callback has to wait for the end: none after 0.15 s, one after 0.35 s.
    game.level.controller->GetPresentationHandler<TableClothRemovingSystemPort>()->Remove(
        *cloth, {*this, [&removed] { ++removed; }});
    game.Run(0.15f);
    game.SavePicture("table-cloth-going");
    EXPECT_EQ(removed, 0);
    game.Run(0.2f);
    EXPECT_EQ(removed, 1);
    EXPECT_EQ(PresenterOf(*cloth)->GetNode().Scale().y, 0);
}

TEST_F(ReactingPiecesTest, SandShrinksWhenHitAndShowsBuriedNuts) {
    // The first pair fixes the type of the list, so the others can be written in plain braces.
    for (const auto& [place, sand] : {std::pair(IntVector2{2, 2}, "Sand3"), {{3, 2}, "Sand2"}, {{4, 2}, "Sand1"}}) {
        // Put leaves the nut as the only item, and the sand pushed after it lies on top. In column
        // 4 a bead takes the place of the nut.
        auto& items = config.cells[std::size_t(Put("Nut1", place))].itemsArr;
        if (place.x > 3) items.front() = *game.level.items.Find("BeadRed");
        items.push_back(*game.level.items.Find(sand));
    }
    Put("Sand3", {2, 3});
    Play();
    game.SavePicture("sand");
    // Both parts must exist in the view even when they are not shown; an empty result means that
    // the part is inactive.
    const auto picture = [this](IntVector2 square, std::string_view part) {
        const Ptr<Node> node = ViewAt(square).FindNode(part);
        return node->IsActive() ? node->Get<Image>()->SpritePath() : "";
    };
    EXPECT_EQ(picture({2, 2}, "overlay"), "board/sand-heap-3");
    EXPECT_EQ(picture({3, 2}, "overlay"), "board/sand-heap-2");
    // One layer of sand has no heap drawn over it, while two and three layers have one each.
    EXPECT_EQ(picture({4, 2}, "overlay"), "");
    EXPECT_EQ(picture({3, 2}, "stuckOutItem"), "board/nut-1");
    EXPECT_EQ(picture({4, 2}, "stuckOutItem"), "") << "bead buried in sand does not stick out";
    Hit({2, 2});
    game.Run(0.4f);
    EXPECT_EQ(picture({2, 2}, "overlay"), "board/sand-heap-2");
    // Two hits use up Sand2, so the nut is uncovered and its own view has to be right at the end.
    Hit({3, 2});
    Hit({3, 2});
    game.Run(0.1f);
    game.SavePicture("sand-going");
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(ReactingPiecesTest, BalloonStringsDisappearWithTheirTiedPieces) {
    game.Play(ReadTrialLevel("trial-ties", game.level.items));
    const Node& board = game.level.board->GetNode();
    // Arranges the strings for the pieces as they lie now, before they are counted.
    board.Find<BalloonRopePresentationHandler>()->Arrange(game.level.controller->GetGameBoard());
    const Node& strings = *board.FindNode("balloonRopesParent");
    // Counts active strings, so one that is hidden but still a child counts as gone.
    const auto seen = [&strings] {
        int count = 0;
        for (const Node& string : strings.Children()) count += string.IsActive();
        return count;
    };
    EXPECT_EQ(seen(), 5);
    game.Run(0.3f);
    game.SavePicture("balloons");
    Hit({8, 1});
    game.Run(0.15f);
    game.SavePicture("balloon-string");
    Hit({7, 2});
    game.Run(0.5f);
    game.SavePicture("balloon-flies");
    ASSERT_TRUE(game.WaitForTurn());
    // Of the 5 strings, 2 have gone with the pieces that were hit, and the other 3 must remain.
    EXPECT_EQ(seen(), 3);
    game.ExpectAllIsShown();
}
