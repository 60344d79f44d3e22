#include "board/model/config/LevelFile.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/BoardPresenterNew.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "editor/EditModeController.h"
#include "editor/modes/ItemEditingController.h"
#include "editor/view/LevelEditorState.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

// The editor in the hands of a designer.
struct LevelEditorTest : PlayedGame {
    Ptr<LevelEditorState> Editor() { return As<LevelEditorState>(game->Screens().CurrentState()); }
    void OpenEditor(int level) {
        ASSERT_TRUE(ComesToTheMenu());
        Profile().SetLastUnlockedLevel(level - 1);
        DevOptions::Run("Editor", "Level Editor");
        game->Step(2);
        ASSERT_TRUE(Editor());
    }
    BoardConfig& Edited() { return Editor()->Controller().GetBoardConfig(); }

    void Click(IntVector2 square, int button = 0) {
        const CellStack& cellStack = Editor()->Controller().At(square);
        const Node& view = cellStack.GetComponent<CellStackPresenter>()->GetNode();
        const Vector2 place = view.FindAbove<Canvas>()->SeenBy().WorldToScreen(view.WorldPosition());
        Input::Press(button, place);
        game->Step();
        Input::Release(button, place);
        game->Step();
    }
    void Choose(std::string_view mode) {
        game->Tap(mode);
        game->Step();
    }
    void Press(std::initializer_list<Key> keys) {
        for (const Key key : keys) Input::PressKey(key);
        game->Step();
        for (const Key key : keys) Input::ReleaseKey(key);
        game->Step();
    }
};

}  // namespace

TEST_F(LevelEditorTest, PutsABoxOnALevelAndPlaysIt) {
    OpenEditor(3);
    game->SavePicture("level-editor");
    game->Tap("Box1");
    Click({4, 4});
    const int cellIndex = Edited().IndexOf({4, 4});
    EXPECT_EQ(Edited().cells.at(cellIndex).itemsArr.back().Id(), "Box1");
    game->SavePicture("level-editor-box");
    DevOptions::Run("Gameplay", "Reload Level");
    ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
    game->Run(1);
    const GameBoard& board = Level()->Controller().GetGameBoard();
    EXPECT_TRUE(As<Box>(board.GetCellStackBoard()[{4, 4}]->CurrentTileStack()->Top()));
}
