#include "editor/view/LevelEditorState.h"

#include <algorithm>

#include "board/model/config/LevelCatalogue.h"
#include "economy/GameProfiler.h"
#include "editor/EditModeController.h"
#include "editor/view/BoardMarks.h"
#include "editor/view/ConfigSelectionPanel.h"
#include "editor/view/EditModePanel.h"
#include "editor/view/EditModeSelectionPanel.h"
#include "editor/view/EditorBoard.h"
#include "foundation/base/SequentialSortedTaskChain.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/Time.h"
#include "shell/data/LevelManager.h"
#include "shell/framework/GameManager.h"

const Named<LevelEditorState, GameState> named("LevelEditorState");

void LevelEditorState::OpenLevel(int newLevelIndex) {
    const Ptr<BoardConfig> level = ServiceLocator::Find<LevelManager>().GetLevelConfig(newLevelIndex);
    if (!level) return;
    if (ServiceLocator::Has<MainMenuTaskChainService>()) ServiceLocator::Find<MainMenuTaskChainService>().Stop();
    GameManager::Instance()->ClosePopup(true);
    if (const Ptr<LevelEditorState> editor = GameManager::Instance()->GoToState<LevelEditorState>())
        editor->Setup(*level, newLevelIndex);
}

void LevelEditorState::EditLevel(int newLevelIndex) {
    const int index = std::clamp(newLevelIndex, 0, ServiceLocator::Find<LevelManager>().TotalLevels() - 1);
    Profile().SetLastUnlockedLevel(index);
    OpenLevel(index);
    Input::ForgetTap();  // the new screen has the same button there
}

void LevelEditorState::Setup(BoardConfig& boardConfig, int newLevelIndex) {
    levelIndex = newLevelIndex;
    levelNumberText->SetText(std::to_string(levelIndex + 1));
    const ItemCatalogue& items = ServiceLocator::Find<LevelCatalogue>().Items();
    editorController = std::make_unique<EditorController>(boardConfig, *items.Find(defaultPrimaryConfig));
    editorController->BoardUpdated.Add({*this, [this] { isBoardOld = true; }});
    editorController->Changed.Add({*this, [this] { isPanelOld = true; }});
    boardInput =
        std::make_unique<EditorBoardPresentationInputController>(*editorController->GetSystem<EditorInputController>());
    editModeSelectionPanel->Setup(*editorController->GetSystem<EditModeController>());
    editModePanel->Setup(*editorController);
    configSelectionPanel->Setup(*editorController->GetSystem<ItemEditingController>());
    editorController->Start();
    ShowBoard();
    ShowTools();
}

void LevelEditorState::Update() {
    if (!editorController) return;
    if (editorController->GetSystem<EditorInputController>()->IsAnyWaiting()) editModePanel->FinishTyping();
    editorController->Update(Time::Delta());
    if (isBoardOld) ShowBoard();
    if (isPanelOld) ShowTools();
}

void LevelEditorState::ShowBoard() {
    isBoardOld = false;
    if (board) board->GetNode().DestroyNow();
    board = EditorBoard::Place(*boardContainer, *editorController, editorController->Memory());
    boardInput->Listen(*board);
    const Vector2 room = boardArea->Size();
    const Vector2 border{20, 20};
    const Vector2 size =
        BoardDimensions(editorController->GetGameBoard().GetCellStackBoard().GetSize()).boardSize + border;
    boardContainer->Parent()->SetScale(std::min({1.f, room.x / size.x, room.y / size.y}));
}

void LevelEditorState::ShowTools() {
    isPanelOld = false;
    const EditModeController& modes = *editorController->GetSystem<EditModeController>();
    const bool areItemsShown = modes.CurrentEditMode() == EditMode::General;
    configSelectionPanel->SetVisible(areItemsShown);
    editModePanel->SetVisible(!areItemsShown);
    editModePanel->Refresh();
    boardMarks->Clear(editorController->GetGameBoard().GetCellStackBoard().GetSize());
    for (const Ref<EditorGameplaySystem>& system : modes.CurrentControllers()) system->ShowMarks(*boardMarks);
}

void LevelEditorState::Describe(Fields& field) {
    GameState::Describe(field);
    field("levelNumberText", levelNumberText);
    field("boardArea", boardArea);
    field("boardContainer", boardContainer);
    field("boardMarks", boardMarks);
    field("editModeSelectionPanel", editModeSelectionPanel);
    field("editModePanel", editModePanel);
    field("configSelectionPanel", configSelectionPanel);
    field("defaultPrimaryConfig", defaultPrimaryConfig);
    field.Call("EditNextLevel", &LevelEditorState::EditNextLevel);
    field.Call("EditPreviousLevel", &LevelEditorState::EditPreviousLevel);
}
