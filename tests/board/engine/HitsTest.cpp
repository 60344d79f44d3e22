/*
 * Checks how matches, explosions, rainbows and direct requests turn into hits, and what these do
 * to tiles, floor and ropes. A test puts pieces on a drawn board, starts the systems, queues a
 * request where no match does the work, and runs frames before it looks at the drawing, the levels
 * or the locks. Work passes from match detection through hit generation and hit applying to
 * destruction. Nothing falls in these tests, so an emptied square stays a dot in the drawing.
 */
#include "board/engine/ActionUtilites.h"
#include "board/engine/HitApplyingSystem.h"
#include "board/engine/HitGenerationSystem.h"
#include "board/engine/Keys.h"
#include "board/engine/MatchDetectionSystem.h"
#include "board/engine/QueryUtilities.h"
#include "board/model/CompositeTile.h"
#include "board/model/attachments/Rope.h"
#include "board/model/components/DestructionExtraInfo.h"
#include "board/model/kinds/Growths.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/BoardStage.h"
#include "tests/support/board/HitPorts.h"

namespace {

struct HitStage : BoardStage {
    explicit HitStage(std::string_view drawing) : BoardStage(drawing) {
        Answer<TileHitAnswers, CellHitAnswers, AttachmentHitAnswers, DestructionAnswers>();
    }
    void Start() {
        BoardStage::Start<MatchDetectionSystem, HitGenerationSystem, HitApplyingSystem, DestructionSystem>();
    }

    GrassCell& PutGrass(IntVector2 position, int level) {
        Cell& grass = factories.cells.CreateGrassCell(level);
        At(position).Push(grass);
        return *As<GrassCell>(grass);
    }
    // A rope starts at level 5, so one hit shows as 4 and the fifth tears it.
    Rope& PutRope(IntVector2 position, GridPlacement placement) {
        CellAttachment& rope = factories.attachments.CreateRope(placement, 5);
        At(position).Attach(rope);
        return *As<Rope>(rope);
    }
    // Puts a tile that covers two by two squares.
    CompositeTile& PutLarge(IntVector2 position, Tile& tile) {
        CompositeTile& large = *As<CompositeTile>(tile);
        Put(position, large);
        // position is the top left square. The other three get slave tiles made for the large one,
        // so the board needs a column to the right and a row below.
        for (IntVector2 offset : {IntVector2{1, 0}, {0, 1}, {1, 1}})
            Put(position + offset, factories.tiles.CreateSlaveTile(large));
        return large;
    }
    // Hits everything within reach of the bomb at this position.
    void Explode(IntVector2 position, float delayPerStep = 0) {
        // The top tile has to be an explosive, because its EffectDistance sets the reach. A second
        // blast from the same square needs a new bomb first.
        SingleExplosionHitData explosion{{}, As<ExplosiveTile>(QueryUtilities::TopTile(At(position)))};
        for (CellStack& square : board.leftToRightTopDownCellStackArray) {
            const int distance = QueryUtilities::DistanceOf(At(position), square);
            // The reach includes its limit. The centre has distance 0 and thus no delay; with a
            // delayPerStep of 0.06 a square one step away is hit 0.06 later.
            if (distance <= explosion.explosiveTile->EffectDistance())
                explosion.hitsData.push_back({square, distance * delayPerStep});
        }
        Data<ExplosionActivationData>().explosionsHitData.push_back(std::move(explosion));
    }
    // Queues the hit; nothing happens to the square until a frame runs.
    void HitSquare(IntVector2 position) { Data<GeneralHitData>().cellStacksToHit.push_back(At(position)); }
};

}  // namespace

TEST(HitsTest, MatchHitsItsTilesAndTheirNeighbours) {
    const struct {
        const char* what;
        const char* before;
        const char* after;
    } cases[] = {
        {"beads and rainbows beside a match stay", "GBGBG *RRRB GBGBG", "GBGBG *...B GBGBG"},
        {"explosives beside a match stay", "GrbdG tRRRB GBGBG", "GrbdG t...B GBGBG"},
        {"boxes, nuts and thin rocks beside a match break", "GxnoG xRRRn GBGBG", "G...G ..... GBGBG"},
        {"chains and ice beside a match hold", "GciBG cRRRi GBGBG", "GciBG c...i GBGBG"},
        {"boxes diagonal to a match stay", "xBGBx GRRRG xBGBx", "xBGBx G...G xBGBx"},
        {"boxes beside a crossing row and column break", "GBRxG xBRBG xRRRx", "GB..G xB.BG ....."},
    };
    for (const auto& each : cases) {
        HitStage stage(each.before);
        stage.Start();
        stage.RunUntilRest();
        EXPECT_EQ(stage.Drawing(), each.after) << each.what;
    }
    // The match is a column and a row that meet at 0,2. The box at 1,1 touches 0,1 on its left and
    // 1,2 below, so counting both neighbours would take it from level 3 to 1 instead of 2.
    HitStage corner("R.. R.. RRR");
    Tile& box = corner.factories.tiles.CreateBoxTile(3);
    corner.Put({1, 1}, box);
    corner.Start();
    corner.RunUntilRest();
    EXPECT_EQ(box.CurrentLevel(), 2) << "box beside two tiles of a match is hit once";
}

TEST(HitsTest, HitReachesTheFloorUnlessTilesShieldIt) {
    HitStage stage("RxR.#");
    // The hit on this square is spent on the tile put here: the drawing shows R afterwards, and
    // the grass keeps its level 2.
    stage.Put({2, 0}, BoardDrawing::MakeTile('c'));
    std::vector<GrassCell*> grass;
    for (int x = 0; x < 4; ++x) grass.push_back(&stage.PutGrass({x, 0}, 2));
    stage.Start();
    for (int x = 0; x < 5; ++x) stage.HitSquare({x, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..R.#");
    EXPECT_EQ(grass[0]->CurrentLevel(), 1) << "grass below a bead is hit";
    EXPECT_EQ(grass[1]->CurrentLevel(), 2) << "grass below a box is not hit";
    EXPECT_EQ(grass[2]->CurrentLevel(), 2) << "grass below a chained bead is not hit";
    EXPECT_EQ(grass[3]->CurrentLevel(), 1) << "grass without tiles is hit";

    // The grass here went from level 2 to 1 above, so this second hit uses it up.
    stage.HitSquare({3, 0});
    stage.RunUntilRest();
    EXPECT_EQ(stage.At({3, 0}).Stack().size(), 1u) << "only the ground stays when the grass is gone";
}

TEST(HitsTest, ALargeTileIsHitOnceByEachExplosion) {
    HitStage stage("bG..G GB..b BGBGB");
    CompositeTile& large = stage.PutLarge({2, 0}, stage.factories.tiles.CreateGrassSack());
    large.SetLevel(3);
    stage.Start();
    // The blast covers more than one square of the sack, yet the level drops from 3 to 2 and not
    // by one for each square.
    stage.Explode({0, 0});
    stage.RunUntilRest();
    EXPECT_EQ(large.CurrentLevel(), 2);

    stage.Put({0, 0}, BoardDrawing::MakeTile('b'));
    // Both explosions are queued for the same frame and have to count separately: the level goes
    // from 2 to 0. Merged into one they would leave the sack at level 1.
    stage.Explode({0, 0});
    stage.Explode({4, 1});
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "..... ..... .....") << "destroyed grass sack leaves all its squares";
}

TEST(HitsTest, DelayedHitLocksItsTargetUntilItLands) {
    HitStage stage("GbG");
    stage.Start();
    // The bomb's own square has no delay and is emptied in the second frame. Its neighbours are
    // due 0.06 later: they are still locked and full after the fourth frame and empty after the
    // fifth.
    stage.Explode({1, 0}, 0.06f);
    stage.Frame();
    EXPECT_TRUE(QueryUtilities::IsLockedBy<HitApplyingKeyType>(stage.At({1, 0})))
        << "hit without a delay lands in the next frame";
    stage.Frame();
    EXPECT_FALSE(QueryUtilities::HasAnyTile(stage.At({1, 0})));
    stage.Frame(2);
    EXPECT_TRUE(QueryUtilities::IsLockedBy<HitApplyingKeyType>(*stage.At({0, 0}).CurrentTileStack()));
    EXPECT_TRUE(QueryUtilities::HasAnyTile(stage.At({0, 0})));
    stage.Frame();
    EXPECT_FALSE(QueryUtilities::HasAnyTile(stage.At({0, 0})));
}

TEST(HitsTest, DelayedHitKeepsTheLockOfAnotherSystem) {
    HitStage stage(".bG");
    stage.Put({0, 0}, stage.factories.tiles.CreateBoxTile(3));
    stage.Start();
    stage.Explode({1, 0}, 0.06f);
    stage.Frame(2);
    TileStack& box = *stage.At({0, 0}).CurrentTileStack();
    ASSERT_TRUE(QueryUtilities::IsLockedBy<HitApplyingKeyType>(box));
    // Another key takes over the lock while the hit is on its way. The hit must still land, taking
    // the box from 3 to 2, but may release the lock only if it is still its own.
    ActionUtilites::Lock<ChickenNestGenerationKeyType>(box);
    stage.Frame(10);
    EXPECT_EQ(box.Top().CurrentLevel(), 2);
    EXPECT_TRUE(QueryUtilities::IsLockedBy<ChickenNestGenerationKeyType>(box));
}

TEST(HitsTest, DelayedHitSparesTileThatReplacedItsTarget) {
    HitStage stage("GbG");
    stage.Start();
    stage.Explode({1, 0}, 0.06f);
    stage.Frame();
    // The waiting hit belongs to the tile stack that was its target, not to the square. The new R
    // at 0,0 therefore survives, while the G at 2,0 is hit as planned.
    stage.At({0, 0}).CurrentTileStack()->Destroy();
    stage.Put({0, 0}, BoardDrawing::MakeTile('R'));
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "R..");
}

TEST(HitsTest, RopesAreHitFromBothSidesOfTheirEdge) {
    HitStage stage("GBG BGB GBG");
    Rope& above = stage.PutRope({1, 0}, GridPlacement::Down);
    Rope& below = stage.PutRope({1, 1}, GridPlacement::Down);
    Rope& left = stage.PutRope({1, 1}, GridPlacement::Left);
    // The rope on the right side of 1,1 belongs to the neighbour 2,1 as its left edge, so a hit
    // has to look at the ropes of adjoining squares too.
    Rope& right = stage.PutRope({2, 1}, GridPlacement::Left);
    Rope& elsewhere = stage.PutRope({2, 0}, GridPlacement::Down);
    stage.Start();
    stage.HitSquare({1, 1});
    // The rope called above lies between the two squares hit in this frame, but loses one level
    // and not two.
    stage.HitSquare({1, 0});
    stage.RunUntilRest();
    for (Rope* rope : {&above, &below, &left, &right}) EXPECT_EQ(rope->CurrentLevel(), 4);
    EXPECT_EQ(elsewhere.CurrentLevel(), 5);
}

TEST(HitsTest, ExplosionHitsOnlyRopesInItsReach) {
    HitStage stage("GBGBG BrBGB GBGBG");
    Rope& near = stage.PutRope({1, 1}, GridPlacement::Down);
    // Its square is one step from the blast, but the rope hangs on the far edge of it and keeps
    // level 5.
    Rope& beyond = stage.PutRope({0, 1}, GridPlacement::Left);  // one and a half squares away
    stage.Start();
    stage.Explode({1, 1});
    stage.RunUntilRest();
    EXPECT_EQ(near.CurrentLevel(), 4);
    EXPECT_EQ(beyond.CurrentLevel(), 5);
}

TEST(HitsTest, TornRopeIsRemovedFromItsSquare) {
    HitStage stage("G");
    Rope& rope = stage.PutRope({0, 0}, GridPlacement::Down);
    stage.Start();
    // One hit per frame takes the rope from 5 to 0. The bead goes with the first hit, and the
    // empty square still passes the other four on to its rope.
    for (int i = 0; i < 5; ++i) {
        stage.HitSquare({0, 0});
        stage.Frame();
    }
    EXPECT_FALSE(stage.At({0, 0}).HasAttachment<Rope>());
    // The removed rope can still be read, and its extra info names the square it was torn from.
    EXPECT_EQ(rope.GetValue<AttachmentDestructionExtraInfo>().owner, Ptr<CellStack>(stage.At({0, 0})));
}

TEST(HitsTest, RainbowHitBreaksOnlyNeighbourOfSameColor) {
    HitStage stage(".R.");
    stage.Put({0, 0}, stage.factories.tiles.CreateColoredBoxTile(1, TileColor::Red));
    stage.Put({2, 0}, stage.factories.tiles.CreateColoredBoxTile(1, TileColor::Blue));
    stage.Start();
    // The rainbow hits the red bead in the middle. Both boxes have level 1, so a hit that ignored
    // color would break the blue one as well.
    stage.Data<RainbowActivationData>().tileStackHits.push_back(stage.At({1, 0}).CurrentTileStack());
    stage.Frame();
    EXPECT_FALSE(QueryUtilities::HasAnyTile(stage.At({0, 0})));
    EXPECT_TRUE(QueryUtilities::HasAnyTile(stage.At({2, 0})));
}

TEST(HitsTest, AMissingSquareIsReportedAndTheOthersAreHit) {
    HitStage stage("GB");
    stage.Start();
    // The null entry comes first in the list, so the hit on 1,0 lands only if the system goes on
    // after reporting the error.
    stage.Data<GeneralHitData>().cellStacksToHit.push_back(nullptr);
    stage.HitSquare({1, 0});
    ExpectError("CellStack for hitting is null");
    stage.RunUntilRest();
    EXPECT_EQ(stage.Drawing(), "G.");
}
