/*
 * Checks that the editor's board and its level data stay in step. Boards are turned into text, and
 * the edited board is compared with one created anew from the level after it has been written and
 * read back. Some tests run this over many stored levels, with mode changes, updates or random
 * input; the others use small boards to pin down rules for floors, mode switches and the automatic
 * links of cat paths and hoses.
 */
#include <algorithm>
#include <fmt/format.h>

#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/LemonadeTray.h"
#include "board/model/kinds/Portals.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/Vase.h"
#include "kit/Random.h"
#include "tests/editor/EditorTest.h"
#include "tests/support/RecordedLog.h"

namespace {

// A missing square gives a bare ">", so a link that leads nowhere still shows in the text. Column
// 2, row 1 gives ">2,1".
std::string PlaceOf(Ptr<const CellStack> cellStack) {
    return cellStack ? fmt::format(">{},{}", cellStack->Position().x, cellStack->Position().y) : ">";
}
// Lists the connected squares in stored order, so the same connections in another order count as a
// difference. Directions are left out.
template <class Piece>
std::string ConnectionsOf(const Piece& piece) {
    std::string text;
    for (const auto& [tile, direction] : piece.connectedTiles) text += PlaceOf(tile->Parent()->Parent());
    return text;
}

// Links are written as places, but ropes, tied tiles, artifacts, lemonade targets and slaves only
// as counts. Two boards that differ just in which squares a balloon ties therefore give the same
// text.
std::string TextOfTile(Tile& tile) {
    std::string text = fmt::format(" {}{}", TypeName(typeid(tile)), tile.CurrentLevel());
    if (const auto hose = As<Hose>(tile); hose && hose->NextTile())
        text += PlaceOf(hose->NextTile()->Parent()->Parent());
    if (const auto box = As<StitchBox>(tile)) text += ConnectionsOf(*box);
    if (const auto blanket = As<Blanket>(tile))
        text += ConnectionsOf(*blanket) + std::to_string(blanket->GetRopes().size());
    if (const auto balloon = As<BalloonMainTile>(tile)) text += std::to_string(balloon->GetTiedTiles().size());
    if (const auto sack = As<GrassSackMainTile>(tile)) text += std::to_string(sack->ArtifactsData().size());
    if (const auto tray = As<LemonadeTray>(tile))
        text += std::to_string(tray->GetTargetCellsToGenerateLemonade().size());
    if (const auto large = As<CompositeTile>(tile)) text += fmt::format("x{}", large->Slaves().size());
    return text;
}

// Everything that a level puts on a board, square by square.
std::string TextOfBoard(const GameBoard& board) {
    std::string text;
    for (const CellStack& cellStack : board.leftToRightTopDownCellStackArray) {
        text += PlaceOf(cellStack);
        for (Cell& cell : cellStack.Stack()) {
            text += ' ' + TypeName(typeid(cell));
            if (const auto path = As<CatPathCell>(cell); path && path->NextCell())
                text += PlaceOf(path->NextCell()->Parent());
            if (const auto river = As<RiverCell>(cell); river && river->NextRiverCell())
                text += PlaceOf(river->NextRiverCell()->Parent());
        }
        for (CellAttachment& attachment : cellStack.Attachments()) {
            text += ' ' + TypeName(typeid(attachment));
            if (const auto portal = As<PortalEntrance>(attachment)) text += PlaceOf(portal->exitCellStack);
        }
        // Not every square needs to have a tile stack, so this is checked before the current one
        // is used.
        if (cellStack.HasTileStack())
            for (Tile& tile : cellStack.CurrentTileStack()->Stack()) text += TextOfTile(tile);
        text += '\n';
    }
    return text;
}

struct EditorControllerTest : EditorTest {
    // The number must belong to a stored level, since the result is dereferenced unchecked.
    BoardConfig& Level(int number) { return *levels.Load(fmt::format("levels/level{}", number)); }

    void ExpectBoardIsAsWritten() {
        // Declared before the level that is read, and so destroyed after it.
        const LevelMemory memory;
        BoardConfig written;
        const JsonResult result = ReadLevel(WriteLevel(editor->GetBoardConfig()), levels.Items(), written);
        EXPECT_TRUE(result) << result.Text();
        // An edit that reached only the board or only the level makes the two texts differ. This
        // sees only what TextOfBoard writes.
        EXPECT_EQ(TextOfBoard(editor->GetGameBoard()), TextOfBoard(GameBoardCreator(written).Create()));
    }
};

}  // namespace

TEST_F(EditorControllerTest, ChoosingEditModesDoesNotChangeALevel) {
    for (int number = 1; number <= 50; ++number) {
        const std::string before = WriteLevel(Level(number));
        Open(Level(number));
        for (const auto& [mode, name] : NamesOf(EditMode())) Choose(mode);
        EXPECT_EQ(WriteLevel(Level(number)), before) << number;
    }
}

// Paths are linked automatically, and must match what the levels' authors have drawn.
TEST_F(EditorControllerTest, UpdatingTheBoardKeepsTheAuthoredPaths) {
    for (int number = 1; number <= 50; ++number) {
        Open(Level(number));
        const std::string before = TextOfBoard(editor->GetGameBoard());
        // No square is named as changed, yet the update may relink paths, and the result must
        // equal the board as it was opened.
        editor->UpdateBoardFor(std::span<const IntVector2>());
        EXPECT_EQ(TextOfBoard(editor->GetGameBoard()), before) << number;
        ExpectBoardIsAsWritten();
    }
}

// Clicks, chooses and types at random in every mode.
TEST_F(EditorControllerTest, BoardMatchesTheWrittenLevelAfterRandomClicks) {
    const RecordedLog ignoredLog;
    // A fixed seed repeats the same run, so a failure can be reproduced. Adding or moving a call
    // to random changes all that follows.
    Random random(1);
    for (const int number : {12, 18, 19, 24, 31, 32, 33, 34, 37, 38, 39, 40, 41, 44, 50}) {
        Open(Level(number));
        for (const auto& [mode, name] : NamesOf(EditMode())) {
            SCOPED_TRACE(fmt::format("level {}, {}", number, name));
            Choose(mode);
            const auto& items = levels.Items().All();
            editor->GetSystem<ItemEditingController>()->SetConfig(*items[random.Index(items.size())]);
            for (int click = 0; click < 5; ++click) {
                for (const auto& system : editor->GetSystem<EditModeController>()->CurrentControllers())
                    for (const EditableField& field : EditableFieldsOf(*system)) {
                        // Leaves out about half of the fields, so that values are set in varying
                        // combinations.
                        if (random.Index(2) == 0) continue;
                        const auto& options = field.options;
                        // Fields with options get one of them. Others get a small number that may
                        // be zero or negative, to try the lower limits as well.
                        Set(field.path, options.empty() ? std::to_string(random.Range(-2, 5))
                                                        : options[random.Index(options.size())]);
                    }
                const CellStackArray& board = editor->GetGameBoard().leftToRightTopDownCellStackArray;
                IntVector2 position = board[random.Index(board.size())].Position();
                // Clicks 0, 2 and 4 prefer squares with tiles. Each such square is taken with a
                // chance of one in four and a later one replaces an earlier one; if none is taken,
                // the random square stays.
                if (click % 2 == 0)  // a square where the mode has something to do
                    for (const CellStack& cellStack : board)
                        if (cellStack.CurrentTileStack()->Stack().size() > 0 && random.Index(4) == 0)
                            position = cellStack.Position();
                Click(position,
                      random.Index(3) == 0 ? EditorInputCommand::Button::Right : EditorInputCommand::Button::Left);
            }
            ExpectBoardIsAsWritten();
        }
    }
}

TEST_F(EditorControllerTest, AddsAFloorWhereThereIsNone) {
    // The level is built by hand: square 0 has no items at all and square 1 only a wall. Opening
    // it must put a Ground on both, below the wall.
    level.boardWidth = 2;
    level.cells.resize(2);
    level.cells[1].cItemsArr = {*levels.Items().Find("WallLeft")};
    Open(level);
    EXPECT_EQ(Items(0), "Ground");
    EXPECT_EQ(Items(1), "Ground+WallLeft");
    editor->GetSystem<ItemEditingController>()->SetConfig(*levels.Items().Find("Ground"));
    RightClick({0, 0});
    EXPECT_EQ(Items(0), "Ground");
}

// In the frame in which the mode changes, a click reaches both modes.
TEST_F(EditorControllerTest, ClicksReachOnlyTheCurrentMode) {
    Open("Ground Ground+PortalEnter Ground", 3);
    editor->GetSystem<ItemEditingController>()->SetConfig(*levels.Items().Find("Box1"));
    Click({0, 0});
    // The mode is set directly, so the change is still under way at the next click. That click
    // adds a box and also selects the portal entrance; the one after it only sets the exit.
    editor->GetSystem<EditModeController>()->SetMode(EditMode::Portal);
    Click({1, 0});
    Click({2, 0});
    EXPECT_EQ(Items(0), "Ground+Box1");
    EXPECT_EQ(Items(1), "Ground+PortalEnter+Box1");
    EXPECT_EQ(Items(2), "Ground");
    EXPECT_EQ(level.cells[1].portalExitIndex, 2);
}

TEST_F(EditorControllerTest, ClicksReachAModeThatWasBrieflyLeft) {
    Open("Ground Ground", 2);
    editor->GetSystem<ItemEditingController>()->SetConfig(*levels.Items().Find("Box1"));
    for (const EditMode mode : {EditMode::Vase, EditMode::General})  // both are set while a level still opens
        editor->GetSystem<EditModeController>()->SetMode(mode);
    // Two frames without input let the mode changes finish before the click.
    editor->Update(0);
    editor->Update(0);
    Click({1, 0});
    EXPECT_EQ(Items(1), "Ground+Box1");
}

TEST_F(EditorControllerTest, LinksTheCatPathUpToAWall) {
    Open("CatPath+Cat CatPath CatPath+WallLeft CatPath CatPath CatPath+WallLeft", 3);
    const auto path = [this] {
        std::string text;
        for (const PathBoardSpecificConfig& record : level.catPathBoardSpecificConfigs)
            text += fmt::format("{}>{} ", record.cellIndex, record.nextCellIndex);
        return text;
    };
    editor->UpdateBoardFor(IntVector2{0, 0});
    // Square 0 goes down to 3 before trying 1 on its right, and 4 goes up to 1 before trying 5.
    // From 1 the wall on the left of square 2 ends the path.
    EXPECT_EQ(path(), "0>3 3>4 4>1 ");  // up and down are tried before left and right
    editor->GetSystem<ItemEditingController>()->SetConfig(*levels.Items().Find("Cat"));
    RightClick({0, 0});
    // The path starts at the cat, so removing the cat clears all the links.
    EXPECT_EQ(path(), "");
}

TEST_F(EditorControllerTest, ConnectsAHoseToTheFirstHeadThatReachesIt) {
    Open("Ground+HoseHeadRight Ground+HoseBodyLeftRight Ground+HoseTailLeft Ground+HoseHeadLeft", 4);
    editor->UpdateBoardFor(std::array{IntVector2{0, 0}, IntVector2{2, 0}});
    const auto next = [this](int cellIndex) {
        return BoardSpecificConfigFor(level.hosePathBoardSpecificConfigs, cellIndex).nextCellIndex;
    };
    // The left head's hose runs from 0 over 1 to the tail at 2. The head on square 3 also faces
    // that tail but comes second, so it stays without a next square, written as -1.
    EXPECT_EQ(next(0), 1);
    EXPECT_EQ(next(1), 2);
    EXPECT_EQ(next(2), -1);
    EXPECT_EQ(next(3), -1);
}
