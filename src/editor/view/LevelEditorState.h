#pragma once

#include <memory>
#include <optional>

#include "editor/EditorController.h"
#include "editor/view/EditorBoardPresentationInputController.h"
#include "runtime/interface/Text.h"
#include "shell/framework/GameState.h"

class BoardMarks;
class ConfigSelectionPanel;
class EditModePanel;
class EditModeSelectionPanel;
class EditorBoard;

// The screen of the level editor. It changes the level that the game holds in memory, so the edited one is what is
// played afterwards. Nothing is written to files.
class LevelEditorState : public GameState {
  public:
    // Replaces whatever is open.
    static void OpenLevel(int newLevelIndex);

    void Setup(BoardConfig& boardConfig, int newLevelIndex);
    void EditNextLevel() { EditLevel(levelIndex + 1); }
    void EditPreviousLevel() { EditLevel(levelIndex - 1); }

    EditorController& Controller() const { return *editorController; }

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    static void EditLevel(int newLevelIndex);
    void ShowBoard();
    void ShowTools();

    Ref<Text> levelNumberText;
    Ref<Node> boardArea;  // the room for the board
    Ref<Node> boardContainer;
    Ref<BoardMarks> boardMarks;
    Ref<EditModeSelectionPanel> editModeSelectionPanel;
    Ref<EditModePanel> editModePanel;
    Ref<ConfigSelectionPanel> configSelectionPanel;
    std::string defaultPrimaryConfig;  // the floor of squares that have none

    std::unique_ptr<EditorController> editorController;
    std::unique_ptr<EditorBoardPresentationInputController> boardInput;
    Ref<EditorBoard> board;
    int levelIndex = 0;
    bool isBoardOld = true;
    bool isPanelOld = true;
};
