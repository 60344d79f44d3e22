/*
 * Drives the editor's modes through clicks and typed values and checks the resulting level data
 * and descriptions. A test opens a board from text, one entry per square with its pieces joined by
 * plus signs, followed by the board's width, then chooses a mode or an item and clicks at column
 * and row positions. Results are read by square index, which is row times width plus column, so
 * {0, 1} on a board two squares wide is index 2. Several modes keep a selection from one click to
 * the next, so the order of clicks matters and a test's later steps build on what its earlier ones
 * left.
 */
#include "board/model/kinds/TileSources.h"
#include "editor/modes/GrassSackEditingController.h"
#include "editor/modes/ItemEditingController.h"
#include "editor/modes/SelectingControllers.h"
#include "tests/editor/EditorTest.h"

namespace {

struct EditModesTest : EditorTest {
    // Expects that an edit is refused with one message and changes nothing. Returns the message.
    std::string ErrorOf(const std::function<void()>& edit) {
        // Stays empty when the edit raises no message, so a caller that compares the result with
        // an expected text also fails if the edit is silently accepted.
        std::string error;
        // The handler writes to a local variable, so it must not be called after this function has
        // returned.
        const Connection heard =
            editor->Refused.Connect(services.events, [&error](const std::string& text) { error = text; });
        const std::string before = WriteLevel(level);
        edit();
        EXPECT_EQ(WriteLevel(level), before);
        return error;
    }
    // Sets the item that later left clicks add and right clicks remove. The id must exist, because
    // the result of the search is dereferenced unchecked.
    void ChooseItem(std::string_view id) {
        editor->GetSystem<ItemEditingController>()->SetConfig(*levels.Items().Find(id));
    }
};

}  // namespace

TEST_F(EditModesTest, AddsItemsOnTopAndRemovesTheLowestOne) {
    Open("Ground+Entrance+BeadRed", 1);
    // Each row starts from the squares that the row before it left. Box3 takes the place of Box1,
    // and removing with BeadGreen takes BeadRed, so the colour of the chosen bead does not matter.
    // Ice1 finds no ice and changes nothing, and the wall goes below the tiles although it is
    // added last.
    const struct {
        std::string_view item;
        EditorInputCommand::Button button;
        std::string_view items;
    } steps[] = {
        {"Box1", EditorInputCommand::Button::Left, "Ground+Entrance+BeadRed+Box1"},
        {"Box3", EditorInputCommand::Button::Left, "Ground+Entrance+BeadRed+Box3"},
        {"BeadBlue", EditorInputCommand::Button::Left, "Ground+Entrance+BeadRed+Box3+BeadBlue"},
        {"BeadGreen", EditorInputCommand::Button::Right, "Ground+Entrance+Box3+BeadBlue"},
        {"Ice1", EditorInputCommand::Button::Right, "Ground+Entrance+Box3+BeadBlue"},
        {"WallLeft", EditorInputCommand::Button::Left, "Ground+Entrance+WallLeft+Box3+BeadBlue"},
    };
    for (const auto& [item, button, items] : steps) {
        ChooseItem(item);
        Click({0, 0}, button);
        EXPECT_EQ(Items(0), items);
    }
    // The exit is written by hand on a square that holds no portal entrance. Removing PortalEnter
    // must reset the index to -1, which means no exit, even when there is no entrance to take
    // away.
    level.cells[0].portalExitIndex = 0;
    ChooseItem("PortalEnter");
    RightClick({0, 0});
    EXPECT_EQ(level.cells[0].portalExitIndex, -1);
}

TEST_F(EditModesTest, RemovingGroundLeavesAFloor) {
    // In the first row the only Ground survives its own removal. In the second the river goes
    // although Ground was chosen. In the third one of two Grounds goes, and the one that is left
    // lies below the grass.
    const struct {
        const char* before;
        const char* after;
    } squares[] = {
        {"Ground+Grass1", "Ground+Grass1"},
        {"River+WallLeft", "Ground+WallLeft"},  // a square without a floor gets one
        {"Ground+Grass1+Ground", "Ground+Grass1"},
    };
    for (const auto& [before, after] : squares) {
        Open(before, 1);
        ChooseItem("Ground");
        RightClick({0, 0});
        EXPECT_EQ(Items(0), after);
    }
}

TEST_F(EditModesTest, GroundStaysWhereAMushroomIsBuried) {
    Open("Ground+CatPath Ground+CatPath Ground", 3);
    // The mushroom is written straight into the level, on square 0, so the board is updated before
    // the clicks begin.
    level.mushrooms = {{0}};
    editor->UpdateBoardFor(IntVector2{0, 0});
    ChooseItem("Ground");
    for (const int x : {0, 1, 2}) RightClick({x, 0});
    // Square 1 may lose its Ground because CatPath remains as a floor. Square 0 has the same
    // pieces but keeps its Ground for the mushroom, and square 2 keeps the only floor it has.
    EXPECT_EQ(Items(0) + " " + Items(1) + " " + Items(2), "Ground+CatPath CatPath Ground");
}

TEST_F(EditModesTest, OffersEveryItem) {
    Open("Ground", 1);
    std::size_t offered = 0;
    for (const EditorItemCategory& category : editor->GetSystem<ItemEditingController>()->ItemCategories())
        offered += category.items.size();
    EXPECT_EQ(offered, levels.Items().All().size() - 1);  // all but an entrance that boards do not support
}

TEST_F(EditModesTest, FillsABoardWithoutMatches) {
    // Opens the same board afresh for each seed, so that differences between two results come from
    // the seed alone.
    const auto fill = [this](const std::string& seed) {
        Open("Ground Ground Ground Ground Block Ground+Box1 Ground Ground Ground Ground Ground Ground", 4);
        // The seed has to be set first, since Randomize is a command that acts at once and carries
        // no value of its own.
        Choose(EditMode::RandomPlacing, {{"seed", seed}, {"Randomize", ""}});
        std::string board;
        for (int i = 0; i < 12; ++i) board += Items(i) + " ";
        EXPECT_EQ(Description(), "");
        return board;
    };
    const std::string board = fill("7");
    EXPECT_EQ(fill("7"), board);
    EXPECT_NE(fill("8"), board);
    // These squares come from the last filling, with seed 8. Squares that already hold a block or
    // a box are passed over, and plain ground receives a bead.
    EXPECT_EQ(Items(4), "Block");
    EXPECT_EQ(Items(5), "Ground+Box1");
    EXPECT_TRUE(Items(0).starts_with("Ground+Bead"));
}

TEST_F(EditModesTest, DeletesTopOrBottomBeads) {
    const char* const board = "Ground+BeadRed Ground+Nut1+BeadRed Ground+BeadRed+Ice1 Ground+Box1";
    const auto after = [&](const std::string& command) {
        Open(board, 4);
        Choose(EditMode::RandomPlacing, {{command, ""}});
        return Items(0) + " " + Items(1) + " " + Items(2) + " " + Items(3);
    };
    // Only a bead that is the topmost piece goes. On square 2 the ice lies on top, so the bead
    // below it stays.
    EXPECT_EQ(after("DeleteTopColoredTiles"), "Ground Ground+Nut1 Ground+BeadRed+Ice1 Ground+Box1");
    // A bead goes from the bottom only if another tile lies on it, as on square 2. The single bead
    // on square 0 stays, and on square 1 the lowest tile is the nut.
    EXPECT_EQ(after("DeleteBottomColoredTiles"), "Ground+BeadRed Ground+Nut1+BeadRed Ground+Ice1 Ground+Box1");
}

TEST_F(EditModesTest, ConnectsRiversAndPortals) {
    Open("River River Ground+PortalEnter Ground", 2);
    Choose(EditMode::River, {{"mode", "SettingRiverDirection"}});
    // The first click selects where the river starts and a later one sets where it flows. The
    // click between them on another kind of square is ignored without losing the selection, so
    // square 0 still gets exit 1.
    Click({0, 0});
    Click({0, 1});  // not a river square
    Click({1, 0});
    EXPECT_EQ(level.cells[0].riverExitIndex, 1);
    RightClick({0, 0});
    EXPECT_EQ(level.cells[0].riverExitIndex, -1);
    Set("mode", "PlacingLilyPad");
    Click({1, 0});
    Click({1, 1});
    EXPECT_TRUE(level.cells[1].haveBoat);
    EXPECT_FALSE(level.cells[3].haveBoat);

    // A portal also takes two clicks, entrance first. The same square {1, 1} is ignored at first
    // and becomes the exit, index 3, once the entrance at index 2 is selected.
    Choose(EditMode::Portal);
    Click({1, 1});  // not the entrance of a portal
    Click({0, 1});
    Click({1, 1});
    EXPECT_EQ(level.cells[2].portalExitIndex, 3);
}

TEST_F(EditModesTest, PlacesAndEditsArtifactsAndMushrooms) {
    // Three rows of six squares. Only the last one, {5, 2}, has grass without ground, and the
    // refused clicks below depend on it.
    Open(
        "Ground Ground Ground Ground Ground Ground Ground Ground Ground Ground Ground Ground Ground Ground Ground "
        "Ground Ground Grass1",
        6);
    Choose(EditMode::Artifact, {{"mode", "ArtifactPlacing"}});
    Click({0, 0});
    EXPECT_TRUE(level.statues.empty());  // no kind is chosen yet
    Set("artifactType", "ArtifactSimple");
    Click({0, 0});
    Click({1, 0});  // the artifact covers this square already
    Click({5, 1});  // there is no ground below it
    ASSERT_EQ(level.statues.size(), 1u);
    EXPECT_TRUE(level.statues[0].horizontal);

    Set("mode", "ArtifactEditing");
    for (const int size : {2, 1}) {  // size 3 would reach beyond the ground
        Click({0, 0});
        EXPECT_EQ(level.statues[0].size, size);
    }
    // A right click turns the artifact instead of resizing it. Its size is back at 1 here, which
    // the check after the mushroom clicks relies on.
    RightClick({0, 0});
    EXPECT_FALSE(level.statues[0].horizontal);

    Set("mushrooms", "MushroomPlacing");
    Click({3, 0});
    Click({5, 2});
    EXPECT_EQ(level.statues[0].size, 1);  // only one tool works at a time
    ASSERT_EQ(level.mushrooms.size(), 1u);
    // The number is the sum of both kinds, one artifact and one mushroom. The click on {5, 2}
    // added nothing, for lack of ground.
    EXPECT_EQ(Description(), "Artifacts And Mushrooms: 2");
    Click({3, 0});
    EXPECT_TRUE(level.mushrooms.empty());

    // A click on an existing artifact removes it only if the chosen type matches. With another
    // type it neither removes nor replaces the artifact.
    Set("mode", "ArtifactPlacing");
    Set("artifactType", "ArtifactWithRocket");
    Click({0, 0});  // the artifact there is of the other kind
    EXPECT_EQ(level.statues.size(), 1u);
    Set("artifactType", "ArtifactSimple");
    Click({0, 0});
    EXPECT_TRUE(level.statues.empty());
}

TEST_F(EditModesTest, TiesSquaresToBalloons) {
    Open("Ground Ground Ground Ground Ground+Balloon Ground", 3);
    Choose(EditMode::Balloon);
    EXPECT_EQ(Description(), "No Balloon Is Selected");
    Click({1, 1});
    // A diagonal neighbour of the balloon at {1, 1} counts as adjacent. Clicking it again neither
    // ties it twice nor unties it; that takes a right click.
    Click({0, 0});
    Click({0, 0});
    Click({2, 1});
    EXPECT_EQ(Description(), "Current Selected Balloon Position (1, 1). TiedTiles: (0, 0)- (2, 1)- ");
    RightClick({0, 0});
    EXPECT_EQ(level.balloonBoardSpecificConfigs.at(0).tiedTilesPositions, std::vector<IntVector2>({{2, 1}}));

    Open("Ground+Balloon Ground Ground", 3);
    Choose(EditMode::Balloon);
    Click({0, 0});
    EXPECT_EQ(ErrorOf([this] { Click({2, 0}); }), "Nope, Select An Adjutant Cell In order to add a balloon tied tile");
}

TEST_F(EditModesTest, ConnectsAdjacentStitchBoxes) {
    Open("Ground+StitchBoxBlue1 Ground+WallLeft+StitchBoxBlue1 Ground+StitchBoxRed1", 3);
    Choose(EditMode::StitchBox);
    Click({0, 0});
    EXPECT_EQ(ErrorOf([this] { Click({2, 0}); }),
              "Select an adjacent vertical/horizontal cell in order to add a StitchBox connected tile.");
    // Connecting the same two boxes repeatedly must leave one entry at each end, not duplicates.
    for (int time = 0; time < 2; ++time) {
        Click({1, 0});
        Click({0, 0});
    }
    const auto connectionsOf = [this](int cellIndex) {
        return BoardSpecificConfigFor(level.stitchBoxBoardSpecificConfigs, cellIndex).ConnectedTilesPositions;
    };
    EXPECT_EQ(connectionsOf(0), std::vector<IntVector2>({{1, 0}}));
    EXPECT_EQ(connectionsOf(1), std::vector<IntVector2>({{0, 0}}));

    Choose(EditMode::General);
    ChooseItem("WallLeft");
    RightClick({1, 0});  // removes only the wall
    EXPECT_EQ(connectionsOf(0), std::vector<IntVector2>({{1, 0}}));
    // The red item removes the blue box, as colour does not matter. The neighbour's connection to
    // the removed box must go too, or square 0 would point to a box that no longer exists.
    ChooseItem("StitchBoxRed1");
    RightClick({1, 0});
    EXPECT_TRUE(connectionsOf(0).empty());
    EXPECT_EQ(level.stitchBoxBoardSpecificConfigs.size(), 1u);
}

TEST_F(EditModesTest, TiesRopesToBlankets) {
    Open("Ground+Blanket", 1);
    Choose(EditMode::Blanket);
    EXPECT_FALSE(Set("RopeConfigs", "2"));  // nothing is selected
    Click({0, 0});
    // The count is limited, to fewer than nine entries, so the path with 9 below is refused.
    // Entries are numbered from 1.
    Set("RopeConfigs", "999999999");
    Set("RopeConfigs/1/ropeDirection", "Up");
    Set("RopeConfigs/1/ropeHits", "2");
    EXPECT_FALSE(Set("RopeConfigs/9/ropeHits", "2"));
    EXPECT_EQ(ErrorOf([this] { Set("RopeConfigs/2/ropeDirection", "Up"); }),
              "ERROR: Duplicate rope direction! Each direction can only have one rope.");
    Set("RopeConfigs/3/ropeDirection", "Left");
    const auto& ropes = level.blanketBoardSpecificConfigs.at(0).RopeConfigs;
    // Entries without a direction are not stored. Entry 2 was refused its direction, so entry 3
    // ends up at index 1.
    ASSERT_EQ(ropes.size(), 2u);
    EXPECT_EQ(ropes[0].ropeHits, 2);
    EXPECT_EQ(ropes[1].ropeDirection, BlanketRopeDirection::Left);
}

// A removed piece is no longer selected, even in modes that keep their selection.
TEST_F(EditModesTest, HidesArtifactsInGrassSacks) {
    Open("Ground+GrassSack Ground Ground Ground Ground Ground", 3);
    Choose(EditMode::GrassSack, {{"mode", "AddOrRemove"}});
    Click({0, 0});
    Click({2, 1});
    // A second left click on the same square neither adds another artifact nor removes the first.
    Click({2, 1});
    // Returns a copy, so every call shows the level's present state.
    const auto artifacts = [this] { return level.grassSackBoardSpecificConfigs.at(0).artifactsData; };
    ASSERT_EQ(artifacts().size(), 2u);  // the click that selects the sack also places an artifact
    Set("mode", "ResizeOrRotate");
    // The size starts at 1, grows with each click and returns to 1 after 4.
    for (int size : {2, 3, 4, 1}) {
        Click({2, 1});
        EXPECT_EQ(artifacts()[1].size, size);
    }
    RightClick({2, 1});
    EXPECT_EQ(artifacts()[1].direction, Direction::Down);

    // Removes the sack while another mode is active. The later click on {2, 1} must not bring its
    // record back through the old selection.
    Choose(EditMode::General);
    ChooseItem("GrassSack");
    RightClick({0, 0});
    Choose(EditMode::GrassSack, {{"mode", "AddOrRemove"}});
    Click({2, 1});
    EXPECT_TRUE(level.grassSackBoardSpecificConfigs.empty());
    EXPECT_EQ(Description(), "No GrassSack Is Selected");
}

TEST_F(EditModesTest, LimitsSizesToTheBoard) {
    Open("Ground Ground+Vase Ground Ground+TableCloth Ground Ground", 3);
    Choose(EditMode::Vase);
    EXPECT_FALSE(Set("Size/x", "2"));
    Click({1, 0});
    // The vase stands in column 1 of 3, so at most 2 columns fit, and a height of 0 is raised to
    // 1.
    Set("Size/x", "999999999");
    Set("Size/y", "0");
    Set("Flowers", "3");
    Set("Flowers/1", "Red");
    const auto& vase = level.vaseBoardSpecificConfigs.at(0);
    EXPECT_EQ(vase.Size, IntVector2(2, 1));
    // A copy, because the reference above follows later edits. New flowers get a colour at once,
    // and shortening the list must keep the first ones unchanged.
    const std::vector<TileColor> flowers = vase.Flowers;
    ASSERT_EQ(flowers.size(), 3u);
    EXPECT_EQ(flowers[0], TileColor::Red);
    EXPECT_EQ(std::ranges::count(flowers, TileColor::None), 0);
    Set("Flowers", "999999999");
    EXPECT_EQ(vase.Flowers.size(), 99u);
    Set("Flowers", "2");
    EXPECT_EQ(vase.Flowers, std::vector(flowers.begin(), flowers.begin() + 2));

    Choose(EditMode::TableCloth);
    Click({0, 1});
    Set("size/x", "7");
    Set("secondTargetData/tileColor", "Pink");
    EXPECT_EQ(level.tableClothBoardSpecificConfigs.at(0).size, IntVector2(3, 1));
    EXPECT_EQ(level.tableClothBoardSpecificConfigs.at(0).firstTargetData.tileColor, TileColor::Green);
    EXPECT_EQ(level.tableClothBoardSpecificConfigs.at(0).secondTargetData.tileColor, TileColor::Pink);
}

TEST_F(EditModesTest, StoresValuesAsTyped) {
    Open("Ground+EightBallRed Ground+VacuumCleanerRed Ground+LemonadeTray Ground Ground Ground Ground Ground", 4);
    Choose(EditMode::EightBall);
    Click({0, 0});
    Set("counter", "12");
    // The text is refused as a whole: the counter keeps 12 and does not become 1.
    EXPECT_FALSE(Set("counter", "1x"));
    EXPECT_EQ(level.eightBallBoardSpecificConfigs.at(0).counter, 12);

    Choose(EditMode::VacuumCleaner);
    Click({1, 0});
    // Unlike the sizes of vases, this amount is stored without a limit, even when negative.
    Set("targetAmount", "-3");
    Set("direction", "None");
    EXPECT_EQ(level.vacuumCleanerBoardSpecificConfigs.at(0).targetAmount, -3);
    EXPECT_EQ(level.vacuumCleanerBoardSpecificConfigs.at(0).direction, Direction::None);

    Choose(EditMode::LemonadeTray);
    Click({2, 0});
    Set("count", "4");
    Click({0, 1});
    Click({2, 0});  // the tray's own square may be a target, too
    RightClick({0, 1});
    EXPECT_EQ(level.lemonadeTrayBoardSpecificConfigs.at(0).count, 4);
    EXPECT_EQ(level.lemonadeTrayBoardSpecificConfigs.at(0).targetTilesPositions, std::vector<IntVector2>({{2, 0}}));
}

TEST_F(EditModesTest, StoresTheChosenTileSources) {
    Open("Ground+TileSources", 1);
    level.tileSourceCreatorSpecificConfigs = {TileSourceCreatorSpecificConfig(0)};
    level.tileSourceCreatorSpecificConfigs[0].sourceTypes = {"Zoror3.Game.Gameplay.Tiles.Coconut"};
    Choose(EditMode::TileSourceCreator);
    Click({0, 0});
    Set("sourceTypes", "3");
    // Entry 2 is left unset and is not stored, so the level keeps two types in order and not
    // three.
    Set("sourceTypes/3", "Zoror3.Game.Gameplay.Tiles.ColoredBead");
    EXPECT_EQ(level.tileSourceCreatorSpecificConfigs[0].sourceTypes,
              std::vector<KindName>({"Zoror3.Game.Gameplay.Tiles.Coconut", "Zoror3.Game.Gameplay.Tiles.ColoredBead"}));
}

TEST_F(EditModesTest, EntrancesGenerateTilesAfterTileSourcesAreRemoved) {
    Open("Ground+Entrance Ground+TileSources", 2);
    const std::string coconut = TypeOf<Coconut>().FullName();
    // The coconut has a generation limit, and square 1 is listed as its source. While that source
    // exists, the entrance must not produce coconuts itself.
    level.levelConfig.tileGenerationLimits.emplace_back().type = coconut;
    level.tileSourceCreatorSpecificConfigs.emplace_back(1).sourceTypes = {coconut};
    editor->UpdateBoardFor(IntVector2{0, 0});
    EXPECT_FALSE(editor->At({0, 0}).HasAttachment<CoconutTileSource>());
    ChooseItem("TileSources");
    // The click is on square 1, but the change shows on square 0, so an edit has to refresh
    // entrances elsewhere on the board.
    RightClick({1, 0});
    EXPECT_TRUE(editor->At({0, 0}).HasAttachment<CoconutTileSource>());
}

TEST_F(EditModesTest, SelectsPiecesWithoutEditableValues) {
    Open("Ground+Cake Ground+Duck", 2);
    // These controllers are built directly on the editor instead of through a mode. Selecting a
    // square without the matching piece selects nothing, even though a duck stands on the next
    // square.
    CakeEditingController cakes(*editor);
    EXPECT_EQ(cakes.Description(), "No Cake Is Selected");
    cakes.SetSelectedStack({0, 0});
    EXPECT_EQ(cakes.Description(), "Current Selected Cake Position (0, 0).");
    DuckEditingController ducks(*editor);
    ducks.SetSelectedStack({0, 0});
    EXPECT_FALSE(ducks.Selected());
    EXPECT_TRUE(EditableFieldsOf(cakes).empty());
}
