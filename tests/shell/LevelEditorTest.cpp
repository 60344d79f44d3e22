/*
 * Uses the level editor through taps, clicks, wheel and keys, and checks the edited config as well
 * as the pieces on the board. OpenEditor must succeed before the other helpers are used, as they
 * all reach the board through the editor's screen. Edits go from the input into the config, and
 * one test then plays the level to find its edit on the real board.
 */
#include "board/model/kinds/Obstacles.h"
#include "board/view/TilePresenter.h"
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "editor/EditModeController.h"
#include "editor/modes/PieceEditingController.h"
#include "editor/view/LevelEditorState.h"
#include "runtime/interface/InputField.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

// A level designer uses the editor.
struct LevelEditorTest : PlayedGame {
    // Empty while another screen is current, which OpenEditor uses to see whether it must go to
    // the menu first. The two helpers below need the editor to be open.
    Ptr<LevelEditorState> Editor() { return As<LevelEditorState>(game->Screens().CurrentState()); }
    EditorController& Controller() { return Editor()->Controller(); }
    BoardConfig& Edited() { return Controller().GetBoardConfig(); }
    // Levels are counted from 1 here and from 0 in the profile, so OpenEditor(3) stores 2.
    void OpenEditor(int level) {
        if (!Editor()) {
            ASSERT_TRUE(ComesToTheMenu());
        }
        Profile().SetLastUnlockedLevel(level - 1);
        DevOptions::Run("Editor", "Level Editor");
        game->Step(2);
        ASSERT_TRUE(Editor());
    }

    // The square's place in the world is turned into a screen position by the camera that sees its
    // canvas. A step follows both the press and the release, so the game gets them in separate
    // frames.
    void Click(IntVector2 square, int pointer = 0) {
        const Node& view = Controller().At(square).GetComponent<CellStackPresenter>()->GetNode();
        const Vector2 place = view.FindAbove<Canvas>()->SeenBy().WorldToScreen(view.WorldPosition());
        Input::Press(pointer, place);
        game->Step();
        Input::Release(pointer, place);
        game->Step();
    }
    // Selects the first piece after this square that the current mode can edit.
    IntVector2 SelectPiece(IntVector2 after = {-1, 0}) {
        // The search goes through the board by index and so continues in the next row: on a board
        // 9 wide, {8, 0} has index 8 and is followed by index 9, which is {0, 1}. The default
        // start leads to {0, 0}. The level must have a piece of the wanted kind further on.
        const auto mode =
            As<PieceEditingController>(*Controller().GetSystem<EditModeController>()->CurrentControllers().front());
        const int width = Edited().Width();
        IntVector2 square = after + IntVector2{1, 0};
        while (!mode->CanSelect(Controller().At(square))) square = Edited().PositionOf(square.x + square.y * width + 1);
        Click(square);
        EXPECT_EQ(mode->Selected(), square);
        return square;
    }
    // Looks at whole stacks and not just their top tiles, so a tile that is in the model but has
    // no presenter is found even when others cover it.
    void ExpectAllTilesAreSeen() {
        for (const CellStack& square : Controller().GetGameBoard().leftToRightTopDownCellStackArray)
            for (const Tile& tile : square.CurrentTileStack()->Stack()) EXPECT_TRUE(PresenterOf(tile));
    }
};

}  // namespace

TEST_F(LevelEditorTest, PlacedBoxAppearsInThePlayedLevel) {
    OpenEditor(3);
    game->Tap("Box1");
    Click({4, 4});
    EXPECT_EQ(Edited().cells.at(Edited().IndexOf({4, 4})).itemsArr.back().Id(), "Box1");
    ExpectAllTilesAreSeen();
    game->SavePicture("level-editor");

    // One notch of the wheel goes from Box1 to the next piece, Box2. The right button then takes
    // the placed piece away again.
    Input::TurnWheel(-1);
    game->Step();
    Click({5, 4});
    EXPECT_EQ(Edited().cells.at(Edited().IndexOf({5, 4})).itemsArr.back().Id(), "Box2");
    Click({5, 4}, Input::RightButton);
    EXPECT_NE(Edited().cells.at(Edited().IndexOf({5, 4})).itemsArr.back().Id(), "Box2");

    // The profile stands at 2, so two taps reach 0 and the third must change nothing. Two taps
    // forward then return to the level with the placed box, which is the one to be played.
    game->Tap("previousButton");
    game->Tap("previousButton");
    game->Tap("previousButton");  // there is no level before the first one
    EXPECT_EQ(Profile().LastUnlockedLevel(), 0);
    game->Tap("nextButton");
    game->Tap("nextButton");
    DevOptions::Run("Gameplay", "Reload Level");
    ASSERT_TRUE(game->RunUntil([this] { return bool(Level()); }, 3));
    game->Run(1);
    const GameBoard& board = Level()->Controller().GetGameBoard();
    EXPECT_TRUE(As<Box>(board.GetCellStackBoard()[{4, 4}]->CurrentTileStack()->Top()));
}

TEST_F(LevelEditorTest, TypedValueGoesToThePieceThatWasSelected) {
    OpenEditor(44);
    game->Tap("EightBall");
    game->Step();
    const IntVector2 first = SelectPiece();
    const auto counterOf = [this](IntVector2 square) {
        return BoardSpecificConfigFor(Edited().eightBallBoardSpecificConfigs, Edited().IndexOf(square)).counter;
    };
    const int before = counterOf(first);
    Editor()->GetNode().FindNode("counter")->Find<InputField>()->Focus();
    Input::PressKey(Key::Backspace);
    game->Step();
    Input::Type("12");
    game->Step();
    // Typing alone changes nothing in the config. The value is taken over when the next piece is
    // selected, and it must go to the piece it was typed for.
    EXPECT_EQ(counterOf(first), before);
    const IntVector2 second = SelectPiece(first);
    const int secondBefore = counterOf(second);
    game->Step(2);
    // A counter that was 12 from the start would make the next check pass without any edit.
    EXPECT_NE(before, 12);
    EXPECT_EQ(counterOf(first), 12);
    EXPECT_EQ(counterOf(second), secondBefore);
    ExpectAllTilesAreSeen();
}

TEST_F(LevelEditorTest, OffersTheValuesOfTheSelectedPiece) {
    OpenEditor(39);
    game->Tap("TableCloth");
    game->Step();
    SelectPiece();
    Node& row = *Editor()->GetNode().FindNode("secondTargetData/tileColor");
    Node& options = *row.FindNode("options");
    EXPECT_FALSE(options.IsActive());
    // The list of colours opens with this click and has to close by itself once a colour is
    // chosen.
    row.FindNode("chosen")->Get<Button>()->Click();
    EXPECT_TRUE(options.IsActive());
    options.FindNode("Pink")->Get<Toggle>()->SetOn(true);
    EXPECT_FALSE(options.IsActive());
    EXPECT_EQ(Edited().tableClothBoardSpecificConfigs.at(0).secondTargetData.tileColor, TileColor::Pink);
    game->Step(2);
    ExpectAllTilesAreSeen();
}
