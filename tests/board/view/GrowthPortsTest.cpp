/*
 * Plays levels with rockets, honey, roots and sacks, and checks that the board ends up as the
 * rules demand and becomes ready for the next turn. GrowingLevel puts one such item among beads;
 * its helpers write a hit or a move into the data of the current frame and step the game, which
 * lets the real systems respond. The tests then wait for the turn, count the squares that hold a
 * kind of tile and check that everything is shown.
 */
#include <gtest/gtest.h>

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/Roots.h"
#include "board/view/ports/SeekingRocketPresenter.h"
#include "tests/board/view/PlayedLevel.h"

namespace {

struct GrowingLevel : PlayedLevel {
    // A board of beads with one other item.
    GrowingLevel(std::string_view item, IntVector2 place) : PlayedLevel(Stage::Show::Pictures) {
        DrawnLevel config(level.items, "....... ....... ....... ....... .......");
        config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1000});
        // Squares are stored row by row: 3, 2 on a board 7 wide is 2 * 7 + 3 = 17.
        config.cells[std::size_t(place.y * config.boardWidth + place.x)].itemsArr = {*level.items.Find(item)};
        Play(static_cast<const BoardConfig&>(config));
    }

    template <class Record>
    Record& Data() {
        return *level.controller->FrameCenteredBlackBoard().GetComponent<Record>();
    }
    // The hit is written first and the step follows, so that the systems find it in that frame's
    // data.
    void Hit(IntVector2 square) {
        Data<GeneratedHitsData>().tileStacksHitData.push_back(
            {At(square).CurrentTileStack(), GeneralHitCause, HitType::Direct});
        Step();
    }
    void CountMove() {
        Data<UserMovementData>().moves = 1;
        Step();
    }
    // Squares are counted, not tiles, so a square with several tiles of the kind counts once.
    template <class T>
    std::ptrdiff_t Count() const {
        return std::ranges::count_if(level.controller->GetGameBoard().leftToRightTopDownCellStackArray,
                                     [](const CellStack& square) { return QueryUtilities::HasTile<T>(square); });
    }
};

}  // namespace

TEST(GrowthPortsTest, LevelGoesOnEvenIfRocketsVanishInFlight) {
    for (const bool vanish : {false, true}) {
        GrowingLevel game("RocketBoxRed", {3, 2});
        game.Hit({3, 2});
        game.Step(24);
        const auto rockets = game.level.board->GetNode().FindNode("burstContainer")->FindAll<SeekingRocketPresenter>();
        EXPECT_EQ(rockets.size(), 3u);
        game.SavePicture("rockets");
        // Flying rockets keep tile stacks locked, at least one for each of the three. The locks
        // must be released even if no rocket ever arrives.
        const int locked = game.level.memory.activity.lockedTileStacks;
        EXPECT_GE(locked, 3);
        // Destroying the nodes takes the rockets away in mid-flight, so their normal arrival
        // cannot happen.
        if (vanish)
            for (const Ref<SeekingRocketPresenter>& rocket : rockets) rocket->GetNode().Destroy();
        // A lock that was left behind would keep the board busy, and the turn would never come.
        EXPECT_TRUE(game.WaitForTurn());
        EXPECT_EQ(game.Count<RocketBox>(), 0);
        game.ExpectAllIsShown();
    }
}

TEST(GrowthPortsTest, FoundArtifactFiresOneRocketPerSquare) {
    PlayedLevel game(Stage::Show::Pictures);
    DrawnLevel config(game.level.items, "....... ...g... ...g... ....... .......");
    config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1000});
    // Index 10 is square 3, 1 on a board 7 wide. The statue stands upright, so it covers 3, 1 and
    // 3, 2, the two squares marked in the drawing.
    config.statuesWithRocket.push_back({.index = 10, .size = 1, .horizontal = false});
    game.Play(static_cast<const BoardConfig&>(config));
    std::size_t rockets = 0;
    for (const int y : {1, 2}) {
        // These hits go to the cell stack and not to the tiles, because the grass over the
        // artifact has to be cleared.
        game.level.controller->FrameCenteredBlackBoard().GetComponent<GeneratedHitsData>()->cellStacksHitData.push_back(
            {game.At({3, y}), HitType::Direct});
        for (int frame = 0; frame < 45; ++frame) {
            game.Step();
            if (frame == 15) game.SavePicture("artifact-" + std::to_string(y));
            // Rockets come and go, so the highest number seen in a single frame is kept over both
            // hits.
            rockets = std::max(
                rockets,
                game.level.board->GetNode().FindNode("burstContainer")->FindAll<SeekingRocketPresenter>().size());
        }
    }
    EXPECT_EQ(rockets, 2u);
    EXPECT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST(GrowthPortsTest, HoneyGrowsAfterAMove) {
    GrowingLevel game("Honey", {3, 2});
    game.CountMove();
    game.Step(5);
    game.SavePicture("honey-grows");
    EXPECT_TRUE(game.WaitForTurn());
    // The first honey remains and one more square has been covered.
    EXPECT_EQ(game.Count<Honey>(), 2);
    game.ExpectAllIsShown();
}

TEST(GrowthPortsTest, RootsGrowAfterEachMoveAndWitherWhenHit) {
    GrowingLevel game("RootsRight", {1, 2});
    for (int length = 1; length <= 3; ++length) {
        game.CountMove();
        game.Step(5);
        game.SavePicture("roots");
        EXPECT_TRUE(game.WaitForTurn());
        // Each move adds one piece of body, so the roots reach from 2, 2 to 4, 2 after three
        // moves.
        EXPECT_EQ(game.Count<RootsBody>(), length);
    }
    // The hit strikes the middle of the body, yet all three pieces wither and the base at 1, 2
    // survives.
    game.Hit({3, 2});
    game.Step(14);
    game.SavePicture("roots-wither");
    EXPECT_TRUE(game.WaitForTurn());
    EXPECT_EQ(game.Count<RootsBody>(), 0);
    EXPECT_EQ(game.Count<Roots>(), 1);
    EXPECT_EQ(PresenterOf(game.At({1, 2}).CurrentTileStack()->Top())->GetRig()->PlayingClip(), "idle");
    game.ExpectAllIsShown();
}

TEST(GrowthPortsTest, IvySackOpensIntoAnIvyBush) {
    GrowingLevel game("IvySack", {3, 2});
    // The first hit does not finish the sack. The board settles in between, so the second hit
    // meets a sack at rest.
    for (int hit = 0; hit < 2; ++hit) {
        game.Hit({3, 2});
        EXPECT_TRUE(game.WaitForTurn());
    }
    EXPECT_EQ(game.Count<IvyBush>(), 1);
    game.CountMove();
    game.Step(5);
    game.SavePicture("ivy-grows");
    EXPECT_TRUE(game.WaitForTurn());
    game.ExpectAllIsShown();
}

TEST(GrowthPortsTest, GrassSackLeavesGrassBehind) {
    GrowingLevel game("GrassSack", {3, 1});
    // The number of hits that the sack takes is left open here. Ten frames pass between hits, so
    // that each can play out.
    while (game.Count<GrassSackMainTile>() > 0) {
        game.Hit({3, 1});
        game.Step(10);
    }
    game.SavePicture("grass-sack");
    EXPECT_TRUE(game.WaitForTurn());
    EXPECT_TRUE(QueryUtilities::FindCell<GrassCell>(game.At({3, 1})));
    game.ExpectAllIsShown();
}
