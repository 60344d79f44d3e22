/*
 * Calls the presentation handlers of butterflies, lady bugs, rabbits, rivers, cats and table
 * cloths directly, and checks what their views show and when their callbacks come. A test first
 * puts tiles or cells into the model and gives them views, then starts an animation and runs the
 * game for short spans, looking at the state in between. Where the real rules would change the
 * model during an animation, the callback given by the test does so. Many tests end by waiting for
 * the next turn and checking that everything is shown.
 */
#include <gtest/gtest.h>

#include "board/engine/ActionUtilites.h"
#include "board/engine/Records.h"
#include "board/mechanics/ButterflyBoardMovementSystem.h"
#include "board/mechanics/CatManagementSystem.h"
#include "board/mechanics/LadyBugGenerationSystem.h"
#include "board/mechanics/RabbitDestructionSystem.h"
#include "board/mechanics/RiverMovementSystem.h"
#include "board/mechanics/TableClothTargetGatheringDestructionHandler.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/Portals.h"
#include "kit/Type.h"
#include "tests/board/view/PlayedLevel.h"
#include "tests/support/board/TrialLevels.h"

namespace {

// Living makes the fixture the owner that is handed over with each callback.
struct CreaturePortsTest : testing::Test, Living {
    template <class Port>
    Port& Find() {
        return *game.level.controller->GetPresentationHandler<Port>();
    }
    TileStack& Tiles(IntVector2 square) { return *game.At(square).CurrentTileStack(); }
    Vector2 PlaceOf(IntVector2 square) {
        return game.level.board->BoardDimensions().LogicalPosToPresentaionalPos(square);
    }
    // Movement along the board is read from the view of the whole stack, not from the view of a
    // single tile.
    static Node& ViewOf(TileStack& tileStack) { return tileStack.GetComponent<TileStackPresenter>()->GetNode(); }

    // The tile enters the stack before its view is created, and its presenter can be looked up
    // only after that. The bead that was there stays underneath.
    TilePresenter& Put(Tile& tile, IntVector2 square) {
        Tiles(square).Push(tile);
        game.level.board->CreateTilePresenterFor(tile, Tiles(square));
        return *PresenterOf(tile);
    }

    PlayedLevel game{Stage::Show::Pictures};
};

}  // namespace

TEST_F(CreaturePortsTest, ButterflyClimbsThroughAPortal) {
    game.PlayExactly("RGB GBR BRG RGB");
    CellStack& exit = game.At({2, 2});
    CellStack& entrance = game.At({0, 1});
    // The exit is attached to the lower square and refers to the entrance, which joins column 2 to
    // column 0 for the climb.
    exit.Attach(game.level.factories.attachments.CreatePortalExit(entrance));
    TileStack& climber = Tiles({2, 2});
    const TilePresenter& butterfly = Put(game.level.factories.tiles.CreateButterflyTile(TileColor::Red), {2, 2});
    Put(game.level.factories.tiles.CreateButterflyTile(TileColor::Blue), {2, 3});
    TileStack& above = Tiles({0, 1});
    int moved = 0, completed = 0;
    // Two butterflies climb one step each: from 2, 3 to 2, 2 and from there through the portal to
    // 0, 1. The stack that was at 0, 1 has to go to 2, 3, where the chain began. The list of
    // squares runs in the same order, from the bottom to the top.
    Find<ButterflyMovementPresentationHandler>().Move(
        {{{Tiles({2, 3}), climber}, above, {game.At({2, 3}), exit, entrance}}},
        {*this,
         [&](const MovementGroup& group) {
             // The model must change before completion is reported, so this callback has to come
             // first.
             EXPECT_EQ(completed, 0);
             ++moved;
             Climbing::Apply(group);
         }},
        {*this, [&completed] { ++completed; }});
    game.Run(0.15f);
    EXPECT_EQ(butterfly.GetRig()->PlayingClip(), "fly");
    // Partway through, the climber is already in the column of its target but has not reached its
    // height. The displaced stack likewise is in column 2 and still has to come down to its
    // square.
    EXPECT_EQ(ViewOf(climber).Position().x, PlaceOf({0, 1}).x);
    EXPECT_LT(ViewOf(climber).Position().y, PlaceOf({0, 1}).y);
    EXPECT_LT(ViewOf(climber).Scale().x, 1) << "butterfly grows as it leaves the portal";
    EXPECT_EQ(ViewOf(above).Position().x, PlaceOf({2, 3}).x);
    EXPECT_GT(ViewOf(above).Position().y, PlaceOf({2, 3}).y);
    game.Run(0.5f);
    EXPECT_NE(butterfly.GetRig()->PlayingClip(), "fly");
    EXPECT_EQ(moved, 1);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(ViewOf(climber).Position().Flat(), PlaceOf({0, 1}));
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(CreaturePortsTest, ClimbCompletesWhenClimberIsHitOnItsWay) {
    game.PlayExactly("RGB GBR");
    TileStack& climber = Tiles({0, 1});
    Put(game.level.factories.tiles.CreateButterflyTile(TileColor::Red), {0, 1});
    int completed = 0;
    Find<ButterflyMovementPresentationHandler>().Move({{{climber}, Tiles({0, 0}), {game.At({0, 1}), game.At({0, 0})}}},
                                                      {*this, [](const MovementGroup&) {}},
                                                      {*this, [&completed] { ++completed; }});
    game.Step();
    // The hit arrives one frame into the climb, while the view is still on its way.
    game.level.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>()->tileStacksHitData.push_back(
        {climber, GeneralHitCause, HitType::Direct});
    game.Run(0.5f);
    EXPECT_EQ(completed, 1) << "climb completes, or the level would wait forever";
}

TEST_F(CreaturePortsTest, LadyBugsAreVisibleWhileFlying) {
    game.PlayExactly("RGB GBR BRG RGB");
    auto& port = Find<LadyBugPresentationHandlerPort>();
    int placed = 0, removed = 0;
    // Lady bugs in flight are separate rigs in the burst container, so the views of those sitting
    // on the board are not counted.
    const auto countFlying = [this] {
        return game.level.board->GetNode().FindNode("burstContainer")->FindAll<Rig>().size();
    };
    // Just the type is given, as no lady bug tile exists yet. The callback marks the moment of
    // landing, when a tile could take over from the flying picture.
    port.MoveToBoard(TypeOf<LadyBug>(), game.At({0, 3}), {*this, [&placed] { ++placed; }});
    game.Run(0.3f);
    EXPECT_EQ(countFlying(), 0u) << "lady bug waits a moment before it flies";
    game.Run(0.5f);
    EXPECT_EQ(countFlying(), 1u);
    game.SavePicture("lady-bug-comes");
    EXPECT_EQ(placed, 0);
    game.Run(3);
    EXPECT_EQ(countFlying(), 0u);
    EXPECT_EQ(placed, 1);

    std::vector<Ptr<LadyBug>> ladyBugs;
    for (int x : {0, 2}) {
        ladyBugs.push_back(As<LadyBug>(game.level.factories.tiles.CreateLadyBugTile()));
        Put(*ladyBugs.back(), {x, 0});
    }
    game.Run(0.4f);
    port.RemoveLadyBugs(ladyBugs, {*this, [&removed] { ++removed; }});
    // The view on the board is hidden at once, or the lady bug would be seen twice while its
    // flying picture leaves.
    EXPECT_FALSE(PresenterOf(*ladyBugs[0])->GetNode().IsActive());
    game.Run(0.6f);
    game.SavePicture("lady-bugs-leave");
    EXPECT_EQ(countFlying(), 2u);
    EXPECT_EQ(removed, 0);
    game.Run(4);
    // The callback comes once for the whole group of two, not once for each lady bug.
    EXPECT_EQ(removed, 1);
    EXPECT_FALSE(PresenterOf(*ladyBugs[0]));
}

TEST_F(CreaturePortsTest, RabbitIsHiddenWhileBehindItsHedge) {
    game.PlayExactly("RGB GBR");
    Rabbit& rabbit = *As<Rabbit>(game.level.factories.tiles.CreateRabbitTile());
    const TilePresenter& view = Put(rabbit, {1, 0});
    // A frame is stepped before looking, because the view takes up a changed sorting order during
    // an update.
    const auto isSeen = [&] {
        game.Step();
        return view.GetNode().Get<Image>()->IsEnabled();
    };
    EXPECT_TRUE(isSeen());
    rabbit.SortingOrder = -1;
    EXPECT_FALSE(isSeen());
    rabbit.SortingOrder = 1;
    EXPECT_TRUE(isSeen());
}

TEST_F(CreaturePortsTest, RabbitThatHasLeftTheBoardCountsAsCaught) {
    game.PlayExactly("RGB GBR");
    const auto rabbit = As<Rabbit>(game.level.factories.tiles.CreateRabbitTile());
    int caught = 0;
    // This rabbit was never put on a square and has no view, so there is nothing to animate. The
    // callback has to come within the call, as no time passes before the check.
    Find<RabbitDestructionPresentaionHandler>().Destroy(*rabbit, {*this, [&caught](Rabbit&) { ++caught; }});
    EXPECT_EQ(caught, 1);
}

TEST_F(CreaturePortsTest, RiverWrapsAroundTheEdgeOfTheBoard) {
    game.PlayExactly("BRGY RGBR YBRB GYBG");
    BoardPresenterNew& board = *game.level.board;
    std::vector<Ptr<RiverCell>> river;
    for (int x = 0; x < 4; ++x) {
        river.push_back(As<RiverCell>(game.level.factories.cells.CreateRiverCell(false)));
        CellStack& square = game.At({x, 0});
        square.Push(*river.back());
        // The square's view must exist before the lily pad, because the pad's view is set up
        // through the presenter of the cell stack.
        board.CreateCellPresenterFor(*river.back(), square);
        CellAttachment& lilyPad = game.level.factories.attachments.CreateLilyPad();
        square.Attach(lilyPad);
        board.CellPresentersGrid()[{x, 0}]->SetupCellAttachmentPresentationFor(
            lilyPad, board.ContainerForCellAttachment(lilyPad));
    }
    // The remainder closes the river into a ring: cell 3 is followed by cell 0, across the edge of
    // the board.
    for (std::size_t i = 0; i < river.size(); ++i) river[i]->SetNextRiverCell(river[(i + 1) % river.size()]);
    std::vector<Ptr<TileStack>> carried;
    for (int x = 0; x < 4; ++x) carried.push_back(Tiles({x, 0}));
    int completed = 0;
    Find<RiverMovementPresentationHandler>().MoveRiverCells(river, {*this, [&] {
                                                                        ++completed;
                                                                        // All stacks are detached before any is placed,
                                                                        // since each target square still holds the stack
                                                                        // that is about to move on. The stack from x = 3
                                                                        // goes to (3 + 1) % 4 = 0.
                                                                        for (int x = 0; x < 4; ++x)
                                                                            game.At({x, 0}).DetachTileStack();
                                                                        for (int x = 0; x < 4; ++x) {
                                                                            CellStack& next = game.At({(x + 1) % 4, 0});
                                                                            next.SetCurrnetTileStack(*carried[x]);
                                                                            carried[x]->SetPosition(next.Position());
                                                                        }
                                                                    }});
    game.Run(0.15f);
    // The last stack leaves beyond the right edge and a moment later comes in from beyond the left
    // edge, so it never slides back across the whole row.
    EXPECT_GT(ViewOf(*carried[3]).Position().x, PlaceOf({3, 0}).x);
    game.SavePicture("river-wraps");
    game.Run(0.15f);
    EXPECT_LT(ViewOf(*carried[3]).Position().x, PlaceOf({0, 0}).x);
    EXPECT_EQ(completed, 0);
    game.Run(0.3f);
    EXPECT_EQ(completed, 1);
    ASSERT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST_F(CreaturePortsTest, FoodStaysInPlaceWhenCatReachesIt) {
    game.PlayExactly("RGB GBR");
    Tile& cat = game.level.factories.tiles.CreateCat();
    Tile& food = game.level.factories.tiles.CreateCatFood();
    const TilePresenter& catView = Put(cat, {0, 0});
    const TilePresenter& foodView = Put(food, {1, 0});
    const auto changePlaces = [this] { ActionUtilites::SwapTileStacksOf(game.At({0, 0}), game.At({1, 0})); };
    Find<CatManagementSystemPort>().MoveCatToFood(*As<Cat>(cat), *As<CatFood>(food), {*this, changePlaces});
    game.Run(1);
    // The callback has swapped the two stacks, so in the model the food is now at 0, 0. Its view
    // must stay at 1, 0 all the same, where the cat has arrived, instead of jumping to the cat's
    // old square.
    EXPECT_EQ(foodView.Owner().GetNode().Position().Flat(), PlaceOf({1, 0}));
    EXPECT_EQ(catView.Owner().GetNode().Position().Flat(), PlaceOf({1, 0}));
}

TEST_F(CreaturePortsTest, CatFacesItsPathAndTheSquareItStrikes) {
    game.Play(ReadTrialLevel("trial-animals", game.level.items));
    ASSERT_TRUE(game.WaitForTurn());
    Cat& cat = *game.level.controller->GetSystem<CatManagementSystem>()->TargetCat();
    // This refers to the square and not to the cat, so it still names the starting place after the
    // cat has walked on.
    const CellStack& home = *cat.Parent()->Parent();
    const auto picture = [&cat] { return PresenterOf(cat)->GetNode().Get<Image>()->SpritePath(); };
    EXPECT_EQ(picture(), "board/cat-right") << "cat faces along its path";
    // Rows are counted downwards, so adding 1 to y gives the square below.
    CellStack& below = game.At(home.Position() + IntVector2{0, 1});
    int struck = 0, completed = 0;
    Find<CatManagementSystemPort>().Hit(cat, below, {*this, [&struck] { ++struck; }},
                                        {*this, [&completed] { ++completed; }});
    EXPECT_EQ(picture(), "board/cat-down");
    game.Run(0.2f);
    // The strike falls between 0.2 and 0.3 seconds. The hit and the end of the animation are
    // reported separately, so that the square can react while the cat is still moving.
    EXPECT_EQ(struck, 0);
    game.SavePicture("cat-strikes");
    game.Run(0.1f);
    EXPECT_EQ(struck, 1) << "square is hit when the cat's paw falls";
    EXPECT_EQ(completed, 0);
    game.Run(0.25f);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(PresenterOf(cat)->GetRig()->PlayingClip(), "idle");

    // From here the real system moves the cat, after the port alone was used above.
    game.level.controller->GetSystem<CatManagementSystem>()->EnequeAction();
    game.Run(0.2f);
    EXPECT_EQ(PresenterOf(cat)->GetRig()->PlayingClip(), "walk");
    game.SavePicture("cat-walks");
    ASSERT_TRUE(game.WaitForTurn());
    EXPECT_EQ(cat.Parent()->Parent()->Position(), home.Position() + IntVector2(1, 0));
    EXPECT_EQ(PresenterOf(cat)->GetRig()->PlayingClip(), "idle");
    game.ExpectAllIsShown();
}

TEST_F(CreaturePortsTest, PiecesFlyToSeparateBasketsOfATableCloth) {
    game.Play(ReadTrialLevel("trial-machines", game.level.items));
    const auto cloth = QueryUtilities::FindFirstTileInBoard<TableClothMainTile>(game.level.controller->GetGameBoard());
    ASSERT_TRUE(cloth && cloth->firstTarget.isActive && cloth->secondTarget.isActive);
    game.Run(0.5f);  // until it has come to rest
    std::vector<float> places;
    Tile* const flying[] = {&Tiles({0, 0}).Top(), &Tiles({1, 0}).Top()};
    TableClothTargetHandler* const baskets[] = {&cloth->firstTarget, &cloth->secondTarget};
    // Both pieces fly at the same time. The tile is copied into the callback because the loop
    // variable is gone when the piece arrives.
    for (int i = 0; i < 2; ++i)
        Find<TableClothTargetGatheringPresentationHandler>().Gather(
            *flying[i], *cloth, *baskets[i], {}, {*this, [&places, tile = flying[i]] {
                                                      places.push_back(PresenterOf(*tile)->GetNode().WorldPosition().x);
                                                  }});
    game.Run(2);
    ASSERT_EQ(places.size(), 2u);
    // Each place was noted at the moment of arrival. A distance near zero would mean that both
    // pieces flew to the same basket.
    EXPECT_NEAR(std::abs(places[0] - places[1]), 56, 1);
}
