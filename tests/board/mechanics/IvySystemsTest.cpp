/*
 * Checks when ivy spreads: by two squares after a move, not after a move in which ivy was
 * destroyed, and at once when a sack breaks. The tests build a small board, push ivy roots onto
 * it, trigger a move or a hit and then count the squares with ivy on top. Roots and bushes are
 * added together where growth may produce either.
 */
#include "board/mechanics/IvySackSystem.h"
#include "board/model/kinds/Growths.h"
#include "tests/support/board/FallRules.h"
#include "tests/support/board/GrowthPorts.h"
#include "tests/support/board/MechanicStage.h"

namespace {

struct IvyStage : MechanicStage {
    explicit IvyStage(std::string_view drawing, std::uint64_t seed = 0) : MechanicStage(drawing, seed) {
        Answer<IvyAnswers>();
    }
    // Looks only at the top of a square, so ivy covered by something else is not counted. Any word
    // other than "roots" counts bushes.
    int Count(std::string_view what) {
        int count = 0;
        for (const CellStack& cellStack : board.ArrbitrayCellStackArray())
            count += what == "roots" ? QueryUtilities::HasCellOnTop<IvyRootCell>(cellStack)
                                     : QueryUtilities::HasTileOnTop<IvyBush>(cellStack);
        return count;
    }
};

}  // namespace

TEST(IvySystemsTest, IvyGrowsTwiceAfterAMove) {
    // The squares that ivy picks depend on the seed, so several seeds are tried. One root plus two
    // new squares makes 3.
    for (std::uint64_t seed = 0; seed < 10; ++seed) {
        IvyStage stage("RGB GxR BRG", seed);
        stage.At({0, 0}).Push(stage.factories.cells.CreateIvyRootCell());
        stage.Start<IvyExpansionSystem>();
        stage.CountMove();
        EXPECT_EQ(stage.Count("roots") + stage.Count("bushes"), 3) << "ivy grows on two squares with seed " << seed;
        EXPECT_FALSE(QueryUtilities::HasCellOnTop<IvyRootCell>(stage.At({1, 1}))) << "ivy does not grow below a box";
    }
}

TEST(IvySystemsTest, IvyDoesNotGrowAfterAMoveThatHitIt) {
    IvyStage stage("RGB GRR");
    stage.At({0, 0}).Push(stage.factories.cells.CreateIvyRootCell());
    stage.At({2, 1}).Push(stage.factories.cells.CreateIvyRootCell());
    stage.BoardStage::Start<DestructionSystem, IvyExpansionSystem>();
    // The reference must be taken before Pop(), because afterwards Top() would no longer be this
    // root. Queued for destruction, it counts as ivy hit during the move, so the root at (0, 0)
    // stays alone. The next move has no such hit and gives 1 + 2 = 3.
    Cell& hurt = stage.At({2, 1}).Top();
    stage.At({2, 1}).Pop();
    stage.Data<DestructionData>().cellsToDestroy.push_back(hurt);
    stage.CountMove();
    EXPECT_EQ(stage.Count("roots"), 1);
    stage.CountMove();
    EXPECT_EQ(stage.Count("roots") + stage.Count("bushes"), 3);
}

TEST(IvySystemsTest, IvyGrowsAfterTheMushroomOnItIsFound) {
    IvyStage stage("RGB GRR");
    stage.At({0, 0}).Push(stage.factories.cells.CreateIvyRootCell());
    stage.BoardStage::Start<DestructionSystem, IvyExpansionSystem>();
    // A grass sack has hidden a mushroom there.
    stage.At({0, 0}).Push(stage.factories.cells.CreateMainMushroomCell(Direction::Right, 1));
    // Something else is destroyed while the mushroom still covers the root. Once the mushroom is
    // popped, the root is on top again and must grow as usual.
    MarkToDestroy(stage.At({2, 1}).CurrentTileStack()->Top(), stage.Data<DestructionData>());
    stage.RunUntilRest();
    stage.At({0, 0}).Pop();
    stage.CountMove();
    EXPECT_EQ(stage.Count("roots") + stage.Count("bushes"), 3);
}

TEST(IvySystemsTest, DestroyedSackSpreadsIvyAroundIt) {
    IvyStage stage("xRG R.B RRG");
    stage.Put<IvySackTile>({1, 1}, stage.factories.tiles.CreateIvySackTile(1));
    stage.Start<IvySackSystem, TileSourceSystem>();
    // Limits new beads to one colour, so the bead that comes out of the source is known.
    MakeBeadsOf({TileColor::Blue}, stage.Get<TileSourceSystem>());
    stage.Hit({{1, 1}});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Count("roots"), 5);
    // The middle square is drawn as '?' although it holds a new bead, because a bush lies on top
    // of that bead.
    EXPECT_EQ(stage.Drawing(), "xRG R?B RRG");
    EXPECT_TRUE(QueryUtilities::HasTile<ColoredBead>(stage.At({1, 1})));
    EXPECT_TRUE(QueryUtilities::HasTileOnTop<IvyBush>(stage.At({1, 1})));
}
