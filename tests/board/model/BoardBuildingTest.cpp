/*
 * Builds small boards from short item texts and per-square settings, then reads the finished
 * squares back and compares them with what those inputs should give. A test fills the inherited
 * `level`, registers the errors it expects, and then builds, because settings and expectations
 * must be in place before the builder runs. Two tests go through `CreatePlayableBoard`, which also
 * checks the rules and repairs squares. The others use the bare builder, so they see its result
 * before repair. Contents are mostly compared as lists of type names, which checks both kind and
 * order.
 */
#include "board/model/building/PlayableBoard.h"
#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/Buried.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Duck.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/Portals.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/TileSources.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "board/model/kinds/Vase.h"
#include "tests/support/ExpectedErrors.h"
#include "tests/support/board/LevelTest.h"

namespace {

// Lists the short type names in the order of the walk. A space follows every name, the last one
// included, so expected texts end in a space and an empty walk gives "".
template <class Walk>
std::string Names(const Walk& walk) {
    std::string names;
    for (auto& object : walk) names += std::string(TypeOf(object).ShortName()) + ' ';
    return names;
}

// Turns a built board into values that are easy to compare. Squares are addressed by column and
// row from 0, while the settings in `level` use one running index: cell 6 of a board 4 wide is (2,
// 1), as 6 = 1 * 4 + 2.
class BoardBuildingTest : public LevelTest {
  protected:
    // The creator is a temporary that is gone when this returns, so the board must not depend on
    // it. Tests that need the creator afterwards, for its problem list, have to keep one of their
    // own.
    GameBoard& Build() { return GameBoardCreator(level).Create(); }
    // Dereferences the square without a check, so the position must lie on the board.
    static CellStack& At(const GameBoard& board, int x, int y) { return *board.GetCellStackBoard()(x, y); }
    static std::string TilesAt(const GameBoard& board, int x, int y) {
        // "none" stands for a square without a tile stack. A stack that is present but empty gives
        // "" instead, and the tests rely on that difference.
        return At(board, x, y).HasTileStack() ? Names(At(board, x, y).CurrentTileStack()->Stack()) : "none";
    }
    // Looks at the top tile and nothing below it. The square must have a stack with a tile of kind
    // T on top, since neither step is checked here.
    template <class T>
    static T& TileAt(const GameBoard& board, int x, int y) {
        return *As<T>(At(board, x, y).CurrentTileStack()->Top());
    }
};

}  // namespace

// Items are written from the bottom up, with floors and attachments before the bar and tiles after
// it, while the finished stacks are listed from the top down. "Ground Grass2 Hedge1" therefore
// reads back as hedge, grass, ground, and "BeadRed Ice2" as ice over bead. Attachments keep the
// order in which they were written.
TEST_F(BoardBuildingTest, StacksFloorsAttachmentsAndTiles) {
    Squares(2, {"Ground Grass2 Hedge1 WallLeft WallDown RopeLeft2 | BeadRed Ice2", "BlockCrossable",  //
                "River LilyPadBud1", "Ground CatPath NoRainbow NoLadyBug LemonadeExit"});
    // Both squares of the second row ask for a boat. Below, the river square lists a LilyPad next
    // to its bud, while the ground square lists nothing beyond its three written attachments.
    level.cells[2].haveBoat = true;
    level.cells[3].haveBoat = true;
    const GameBoard& board = Build();

    EXPECT_EQ(Names(At(board, 0, 0).Stack()), "HedgeCell GrassCell GroundCell ");
    EXPECT_EQ(Names(At(board, 0, 0).Attachments()), "Wall Wall Rope ");
    // The square has two walls, and a lookup by kind gives the first one attached, here WallLeft.
    EXPECT_EQ(At(board, 0, 0).GetAttachment<Wall>()->placement, GridPlacement::Left);
    EXPECT_EQ(TilesAt(board, 0, 0), "Ice ColoredBead ");
    EXPECT_EQ(At(board, 0, 0).CurrentTileStack()->Top().CurrentLevel(), 2);
    EXPECT_EQ(TilesAt(board, 1, 0), "none");
    // No tile can be found on this square, yet tiles may fall through it, so having no tile stack
    // does not by itself mean that the way is blocked.
    EXPECT_TRUE(At(board, 1, 0).Top().GetComponent<CellPhysicalProperties>()->allowTileFallThrough);
    EXPECT_EQ(Names(At(board, 0, 1).Attachments()), "LilyPad LilyPadBud ");
    EXPECT_TRUE(At(board, 0, 1).Top().CanContainTile());
    EXPECT_EQ(Names(At(board, 1, 1).Attachments()), "RainbowPreventer LadyBugPreventer LemonadeSink ");
    EXPECT_EQ(At(board, 1, 1).CurrentTileStack(), Ptr<TileStack>());
}

// The sources of an entrance depend on its item, on the generation limits and on the creator
// entries together. Both nut and coconut have a limit here, but the nut source ends up at the
// first entrance and the coconut source at the square whose own entry names it.
TEST_F(BoardBuildingTest, GivesEntrancesTheirTileSources) {
    const std::string nut = "Zoror3.Game.Gameplay.Tiles.Nut", coconut = "Zoror3.Game.Gameplay.Tiles.Coconut";
    Squares(3, {"Ground EntranceWithLemonade", "Ground EntranceEightBall", "Ground TileSources"});
    level.levelConfig.tileGenerationLimits = {{nut, 5, 1}, {coconut, 5, 1}};
    // The argument of `emplace_back` is the index of the cell the entry belongs to. The first name
    // carries an assembly suffix, which does not stop it from being found. The second ends in
    // "Nuts", matches no kind and is reported, which leaves Coconut as the one usable type.
    level.tileSourceCreatorSpecificConfigs.emplace_back(2).sourceTypes = {coconut + ", Assembly", nut + "s"};
    ExpectError(
        "tileSourceCreatorSpecificConfigs of cell 2: no kind of piece is called \"Zoror3.Game.Gameplay.Tiles.Nuts\"");
    const GameBoard& board = Build();

    EXPECT_EQ(Names(At(board, 0, 0).Attachments()), "ColoredBeadTileSource LemonadeTileSource NutTileSource ");
    EXPECT_EQ(Names(At(board, 1, 0).Attachments()), "EightBallTileSource ColoredBeadTileSource ");
    EXPECT_EQ(Names(At(board, 2, 0).Attachments()), "TileSourceCreator DynamicTileSource ");
    // The source is found through its base type, so this also shows that a dynamic source answers
    // for the kind of tile it was given.
    EXPECT_EQ(At(board, 2, 0).GetAttachment<TileSource>()->TileType().ShortName(), "Coconut");
}

// Artifacts and mushrooms are not written as items but come from lists in the level. They are slid
// in above the ground and below the grass, so their place in the stack does not depend on the
// order of the items.
TEST_F(BoardBuildingTest, BuriesArtifactsBelowGrass) {
    Squares(4, {"Ground", "Ground", "Ground Grass1", "Ground",  //
                "Ground", "Ground", "Ground", "Ground",         //
                "Ground Ground", "Ground", "Ground", "Ground"});
    level.statues = {{.index = 0, .size = 2, .horizontal = true}};
    // A horizontal artifact of size 1 takes two squares side by side, here cells 8 and 9. The one
    // in cell 11 is upright and would need the square below (3, 2), but the board has just three
    // rows.
    level.statuesWithRocket = {{.index = 8, .size = 1, .horizontal = true}, {.index = 11, .size = 1}};
    level.mushrooms = {{2}};
    ExpectError("The artifact in cell 11");  // it would reach beyond the board
    const GameBoard& board = Build();

    const Ptr<ArtifactMainCell> artifact = As<ArtifactMainCell>(At(board, 0, 0).Top());
    ASSERT_TRUE(artifact);
    // Size 2 lying flat covers 4 by 2 squares: one main cell at (0, 0) and seven slaves.
    EXPECT_EQ(artifact->Slaves().size(), 7u);
    // Where a statue and a mushroom share a square, the mushroom lies deeper. From the top: grass,
    // the statue's slave, the mushroom, ground.
    EXPECT_EQ(Names(At(board, 2, 0).Stack()), "GrassCell SlaveCell MushroomMainCell GroundCell ");
    // The second ground layer written for this square stays in place below the artifact.
    EXPECT_EQ(Names(At(board, 0, 2).Stack()), "ArtifactWithRocketMainCell GroundCell GroundCell ");
    EXPECT_EQ(Names(At(board, 1, 2).Stack()), "SlaveCell GroundCell ");
    // An artifact that does not fit is dropped as a whole, so its first square keeps its bare
    // ground.
    EXPECT_EQ(Names(At(board, 3, 2).Stack()), "GroundCell ");
}

// The ice maker has its main tile in cell 3 and reaches one square to the right and one down, over
// cells 4, 6 and 7. A covered bead is allowed and stays below the slave tile. Another large piece
// is not: the overlap is reported and that square keeps its own main tile.
TEST_F(BoardBuildingTest, LargeTileCoversAllItsSquares) {
    Squares(3, {"Ground", "Ground", "Ground",                       //
                "Ground | IceMaker", "Ground | BeadRed", "Ground",  //
                "Ground", "Ground | BeachBall", "Ground | LemonadeTray"});
    ExpectError("The piece in cell 3 covers another in cell 7");
    ExpectError("The piece in cell 7 covers another in cell 8");
    // One expectation is registered for each report. Five fits pieces of two by two squares: the
    // ball at (1, 2) has two squares below the board, and the tray at (2, 2) has three beyond it.
    for (int beyond = 0; beyond < 5; ++beyond) ExpectError("outside the board");
    const GameBoard& board = Build();

    EXPECT_EQ(TilesAt(board, 1, 1), "SlaveTile ColoredBead ");
    EXPECT_EQ(TilesAt(board, 0, 2), "SlaveTile ");
    // No slave of the ice maker lies here, because the ball was already the large piece of this
    // square.
    EXPECT_EQ(TilesAt(board, 1, 2), "BeachBallMainTile ");
    // The slave hands out the hit properties of its main tile instead of having its own, so both
    // squares of the piece answer alike.
    EXPECT_EQ(TileAt<SlaveTile>(board, 1, 1).GetComponent<TileHitProperties>(),
              TileAt<Tile>(board, 0, 1).GetComponent<TileHitProperties>());
}

// Links are given as running indexes and become references to the built cells, tiles or squares.
// The target may come later in the level than the square that points to it, so linking needs both
// ends to exist. An index outside the board is reported and leaves the link empty.
TEST_F(BoardBuildingTest, LinksRiversPathsHosesAndPortals) {
    Squares(3, {"River", "River", "Ground PortalEnter",                    //
                "Ground CatPath", "Ground CatPath", "Ground PortalEnter",  //
                "Ground | HoseHeadRight", "Ground | HoseTailLeft", "Ground PortalExit PortalEnter"});
    level.cells[0].riverExitIndex = 1;
    level.cells[1].riverExitIndex = 40;
    level.cells[2].portalExitIndex = 8;
    // The board has cells 0 to 8, so 9 is the first index past its end.
    level.cells[8].portalExitIndex = 9;
    level.catPathBoardSpecificConfigs.emplace_back(3).nextCellIndex = 4;
    level.hosePathBoardSpecificConfigs.emplace_back(6).nextCellIndex = 7;
    ExpectError("riverExitIndex in cell 1 is 40");
    ExpectError("portalExitIndex in cell 8 is 9");
    const GameBoard& board = Build();

    // Comparing addresses shows that the link leads to the very cell on the board and not to an
    // equal one.
    EXPECT_EQ(As<RiverCell>(At(board, 0, 0).Top())->NextRiverCell().Get(), &At(board, 1, 0).Top());
    EXPECT_FALSE(As<RiverCell>(At(board, 1, 0).Top())->NextRiverCell());
    EXPECT_EQ(As<CatPathCell>(At(board, 0, 1).Top())->NextCell().Get(), &At(board, 1, 1).Top());
    EXPECT_EQ(TileAt<Hose>(board, 0, 2).NextTile().Get(), &TileAt<Hose>(board, 1, 2));
    EXPECT_EQ(At(board, 2, 0).GetAttachment<PortalEntrance>()->exitCellStack.Get(), &At(board, 2, 2));
    // A portal is linked both ways. The exit knows the square of its entrance, and one square may
    // hold the exit of one portal and the entrance of another.
    EXPECT_EQ(&At(board, 2, 2).GetAttachment<PortalExit>()->entranceCellStack, &At(board, 2, 0));
    // Cell 5 names no exit at all. Its entrance stays unlinked too, but no error is expected for
    // it.
    EXPECT_FALSE(At(board, 2, 1).GetAttachment<PortalEntrance>()->exitCellStack);
    EXPECT_FALSE(At(board, 2, 2).GetAttachment<PortalEntrance>()->exitCellStack);
}

// Pieces take their settings from entries that name their cell, and otherwise fall back on
// defaults. The first cleaner has no entry and gets target 1 and direction Up, while the second
// gets the 12 and Left of its own entry.
TEST_F(BoardBuildingTest, AppliesTheSettingsOfSingleSquares) {
    Squares(4, {"Ground | VacuumCleanerRed", "Ground | VacuumCleanerBlue", "Ground | GasCylinderRed", "Ground | Duck",
                "Ground | TableCloth", "Ground | Vase", "Ground | GrassSack", "Ground",  //
                "Ground", "Ground", "Ground", "Ground"});
    auto& cleaner = level.vacuumCleanerBoardSpecificConfigs.emplace_back(1);
    cleaner.targetAmount = 12;
    cleaner.direction = Direction::Left;
    // This countdown for the whole level wins over the one of the single cell: the cylinder starts
    // at 9, not at 4.
    level.TEMPORARY_InBoardGasCylinderStartCountdown = 9;
    level.gasCylinderBoardSpecificConfigs.emplace_back(2).startCountdown = 4;
    level.levelConfig.duckItemData.childTilesTypes = {"Zoror3.Game.Gameplay.Tiles.RocketBox"};
    level.levelConfig.colorChances = {{TileColor::Red, 0}};
    // Blue is kept. Red has a chance of 0, so the second flower gets another colour, and as that
    // colour is drawn the test can only say what it is not.
    level.vaseBoardSpecificConfigs.emplace_back(5).Flowers = {TileColor::Blue, TileColor::Red};
    level.grassSackBoardSpecificConfigs.emplace_back(6).artifactsData = {{3, 1, Direction::Down}};
    const GameBoard& board = Build();

    EXPECT_EQ(TileAt<VacuumCleaner>(board, 0, 0).targetNumber, 1);
    EXPECT_EQ(TileAt<VacuumCleaner>(board, 0, 0).direction, Direction::Up);
    EXPECT_EQ(TileAt<VacuumCleaner>(board, 1, 0).targetNumber, 12);
    EXPECT_EQ(TileAt<VacuumCleaner>(board, 1, 0).direction, Direction::Left);
    EXPECT_EQ(TileAt<GasCylinder>(board, 2, 0).CurrentCountdown(), 9);
    EXPECT_EQ(TileAt<Duck>(board, 3, 0).GetChildItemAtIndex(0).Item, &TypeOf<RocketBox>());
    // Without an entry for the table cloth, its first target is still open, while the second
    // counts as filled from the start.
    EXPECT_FALSE(TileAt<TableClothMainTile>(board, 0, 1).firstTarget.IsFilled());
    EXPECT_TRUE(TileAt<TableClothMainTile>(board, 0, 1).secondTarget.IsFilled());
    EXPECT_EQ(TileAt<GrassSackMainTile>(board, 2, 1).ArtifactsData().size(), 1u);
    const std::vector<TileColor> flowers = TileAt<Vase>(board, 1, 1).GetFlowers();
    EXPECT_EQ(flowers[0], TileColor::Blue);
    EXPECT_NE(flowers[1], TileColor::Red);  // the level has no red beads
}

// Positions in these entries are columns and rows on the board, not offsets from the piece. The
// balloon lists (1, 0) twice but is tied to it once, which leaves two tied tiles.
TEST_F(BoardBuildingTest, ConnectsNeighboursAndTiesBalloons) {
    Squares(3, {"Ground | Balloon", "Ground | BeadRed", "Ground",              //
                "Ground", "Ground | StitchBoxRed1", "Ground | StitchBoxRed1",  //
                "Ground | Blanket", "Ground | Blanket", "Ground | StitchBoxRed1"});
    level.balloonBoardSpecificConfigs.emplace_back(0).tiedTilesPositions = {{1, 0}, {0, 1}, {1, 0}};
    // One of the four positions survives. (2, 1) is the box to the right, (2, 2) is only diagonal
    // to (1, 1), (1, 0) holds no stitch box, and (5, 5) is off the board. The diagonal and the
    // outside position are reported, while no error is expected for the square without a box.
    level.stitchBoxBoardSpecificConfigs.emplace_back(4).ConnectedTilesPositions = {{2, 1}, {2, 2}, {1, 0}, {5, 5}};
    level.blanketBoardSpecificConfigs.emplace_back(6).ConnectedTilesPositions = {{1, 2}};
    ExpectError("connected to cell 8, which is not next to it");
    ExpectError("A tile connected to the one in cell 4 is at (5, 5), outside the board");
    const GameBoard& board = Build();

    const StitchBox& box = TileAt<StitchBox>(board, 1, 1);
    ASSERT_EQ(box.connectedTiles.size(), 1u);
    EXPECT_EQ(box.connectedTiles.begin()->tile, &TileAt<StitchBox>(board, 2, 1));
    EXPECT_EQ(box.connectedTiles.begin()->direction, Direction::Right);
    EXPECT_TRUE(TileAt<StitchBox>(board, 2, 1).connectedTiles.empty());  // its own entry lists no connections
    EXPECT_EQ(TileAt<Blanket>(board, 0, 2).connectedTiles.size(), 1u);
    EXPECT_EQ(TileAt<BalloonMainTile>(board, 0, 0).GetTiedTiles().size(), 2u);
    // The tied tile goes on top of whatever the square holds. At (0, 1), which was written without
    // tiles, it is the top tile of a stack made for it.
    EXPECT_EQ(TilesAt(board, 1, 0), "BalloonTiedTile ColoredBead ");
    EXPECT_EQ(TileAt<BalloonTiedTile>(board, 0, 1).GetRelationalDirectionFromItsMainBalloonTile(), (IntVector2{0, 1}));
}

// Two squares are named for rebuilding, but the change reaches further. The statue covers (0, 1)
// and (1, 1), the ice maker covers (2, 0) to (3, 1), and the portal gets a new exit. Pieces
// spanning several squares must be renewed together, or their slaves would point to a main part
// that is no longer on the board.
TEST_F(BoardBuildingTest, RebuildsSingleSquares) {
    Squares(4, {"Ground PortalEnter", "Ground | Balloon", "Ground | IceMaker", "Ground",  //
                "Ground", "Ground", "Ground", "Ground"});
    level.cells[0].portalExitIndex = 4;
    level.balloonBoardSpecificConfigs.emplace_back(1).tiedTilesPositions = {{0, 0}, {1, 1}};
    level.statues = {{.index = 4, .size = 1, .horizontal = true}};
    GameBoard& board = Build();
    // Both references are taken before the rebuild and serve afterwards only for comparing
    // addresses, to tell replaced objects from kept ones.
    const Tile& iceMaker = TileAt<Tile>(board, 2, 0);
    const CellStack& untouched = At(board, 1, 0);

    level.cells[4].itemsArr = Items("BeadBlue");
    level.cells[7].itemsArr = Items("BeadRed");
    level.cells[0].portalExitIndex = 5;
    GameBoardCreator(level).Rebuild(board, std::vector<IntVector2>{{0, 1}, {3, 1}});

    EXPECT_EQ(&At(board, 1, 0), &untouched);
    // The board's flat list has to follow the grid. Cell 4 is (0, 1) on a board 4 wide.
    EXPECT_EQ(&board.ArrbitrayCellStackArray()[4], &At(board, 0, 1));
    EXPECT_EQ(TilesAt(board, 0, 1), "ColoredBead ");
    // The exit has moved from cell 4 to cell 5, so the old square must not keep one, and the
    // entrance must appear just once.
    EXPECT_EQ(Names(At(board, 0, 1).Attachments()), "");
    EXPECT_EQ(Names(At(board, 1, 1).Attachments()), "PortalExit ");
    EXPECT_EQ(Names(At(board, 0, 0).Attachments()), "PortalEntrance ");
    EXPECT_EQ(TilesAt(board, 0, 0), "BalloonTiedTile ");
    // The balloon itself was not rebuilt and still has both of its tied tiles, although one of
    // them lies on the renewed square (1, 1).
    EXPECT_EQ(TileAt<BalloonMainTile>(board, 1, 0).GetTiedTiles().size(), 2u);
    // The ice maker and the artifact are replaced as a whole.
    EXPECT_NE(&TileAt<Tile>(board, 2, 0), &iceMaker);
    EXPECT_EQ(TilesAt(board, 3, 1), "SlaveTile ColoredBead ");
    EXPECT_EQ(&TileAt<SlaveTile>(board, 3, 1).Master(), &TileAt<Tile>(board, 2, 0));
    EXPECT_EQ(&As<SlaveCell>(At(board, 1, 1).Top())->Master(), &At(board, 0, 1).Top());
}

// An unusable item costs only itself: it is reported with its name or cell, and the rest of the
// square is still built.
TEST_F(BoardBuildingTest, ReportsAndSkipsUnusableItems) {
    Squares(3, {"Ground LemonadeEnter", "Ground BeadRed | Ground NoRainbow", "Ground"});
    level.cells[2].cItemsArr.emplace_back();
    level.levelConfig.rainbowAddValues = {1, 2, 3, 4};
    ExpectError("Cell Type LemonadeEnter is not supported yet");
    ExpectError("Cell Type BeadRed is not supported yet");
    ExpectError("Tile Ground in 1 Not Supported");
    ExpectError("Tile NoRainbow in 1 Not Supported");
    ExpectError("Null item in 2");
    const GameBoard& board = Build();
    // Writing a tile part is enough to get a tile stack, even when none of its items is a tile.
    // The bare builder leaves that stack empty.
    EXPECT_TRUE(At(board, 1, 0).CurrentTileStack()->IsDepleted());
    // NoRainbow is reported as a tile but still takes effect as an attachment.
    EXPECT_EQ(Names(At(board, 1, 0).Attachments()), "RainbowPreventer ");
}

// Each square has a different defect, and the playable board comes out usable all the same: no
// floor becomes an empty cell, a stack without tiles is removed, and missing ground is put below
// the layers already there.
TEST_F(BoardBuildingTest, RepairsBadSquares) {
    Squares(3, {"", "Ground | NoRainbow", "Grass1 Hedge1"});
    // Four values satisfy the rule. With three, as in the next test, the level would be refused
    // before the squares could be repaired.
    level.levelConfig.rainbowAddValues = {1, 2, 3, 4};
    ExpectError("Tile NoRainbow");
    ExpectError("The cell 0 has no floor");
    ExpectError("The cell 1 has a tile stack without tiles");
    ExpectError("The cell 2 has no ground");
    const Ptr<GameBoard> board = CreatePlayableBoard(level);
    EXPECT_EQ(Names(At(*board, 0, 0).Stack()), "EmptyCell ");
    EXPECT_EQ(TilesAt(*board, 1, 0), "none");
    EXPECT_EQ(Names(At(*board, 2, 0).Stack()), "HedgeCell GrassCell GroundCell ");
}

// Broken rules, unlike bad squares, are not repaired. All three are reported in one go and the
// result is null.
TEST_F(BoardBuildingTest, RefusesLevelsWithBadRules) {
    Squares(1, {"Ground"});
    level.levelConfig.rainbowAddValues = {1, 2, 3};
    level.levelConfig.goals.emplace_back().goalType = "Beads";
    level.levelConfig.tileGenerationLimits = {{"Zoror3.Game.Gameplay.Tiles.Rabbit", 1, 1}};
    ExpectError("Level test is refused: rainbowAddValues");
    ExpectError("Level test is refused: goals: no kind of piece is called \"Beads\"");
    ExpectError("Level test is refused: tileGenerationLimits: Zoror3.Game.Gameplay.Tiles.Rabbit");
    EXPECT_FALSE(CreatePlayableBoard(level));
    // A config with nothing filled in already breaks two rules.
    EXPECT_EQ(FindBadRules(BoardConfig()).size(), 2u);
}

// Random choices while building and playing come from the seed of the level memory, so equal seeds
// must give equal results.
TEST_F(BoardBuildingTest, SameSeedGivesTheSameBoard) {
    Squares(3, {"Ground | Vase", "Ground | Vase", "Ground | Cake"});
    level.levelConfig.colorChances = {{TileColor::Red, 0}};
    // Red never comes, so all twenty flowers of each vase are drawn anew. That many draws make it
    // very unlikely that two seeds agree by chance.
    for (int cell : {0, 1}) level.vaseBoardSpecificConfigs.emplace_back(cell).Flowers.assign(20, TileColor::Red);
    const auto buildFrom = [&](std::uint64_t seed) {
        // Must exist before the board is built, so that the draws use this seed. It ends with the
        // lambda, which is why the colours are returned as copies and not as references into the
        // board.
        LevelMemory own(seed);
        const GameBoard& board = Build();
        Cake& cake = TileAt<Cake>(board, 2, 0);
        cake.Hit(HitType::Direct, ExplosionHitCause);
        return std::tuple(TileAt<Vase>(board, 0, 0).GetFlowers(), TileAt<Vase>(board, 1, 0).GetFlowers(),
                          std::vector(cake.RemainingColors().begin(), cake.RemainingColors().end()));
    };
    EXPECT_EQ(buildFrom(3), buildFrom(3));
    EXPECT_NE(buildFrom(3), buildFrom(4));
}
