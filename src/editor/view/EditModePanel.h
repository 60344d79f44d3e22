#pragma once

#include <vector>

#include "editor/EditorGameplaySystem.h"
#include "editor/view/EditableFieldRow.h"

class EditorController;

// Shows a row for each value that the tools of the current mode describe.
class EditModePanel : public Base {
  public:
    void Setup(EditorController& newEditorController);
    void Refresh();
    // Applies a value that is still being typed to the piece for which it was typed.
    void FinishTyping();

    void Describe(Fields& field) override;

  protected:
    void Update() override;

  private:
    struct Row {
        Ref<EditorGameplaySystem> system;
        Ref<EditableFieldRow> view;
    };

    void Rebuild(const std::vector<std::pair<Ref<EditorGameplaySystem>, EditableField>>& fields);
    void ShowDescription(const std::string& description);
    void ShowError(const std::string& message);
    void ClearError() { errorText->SetText(""); }

    Ref<Text> modeText;
    Ref<Text> descriptionText;
    Ref<Text> errorText;
    Ref<Node> rowContainer;
    Ref<Node> textMolde;
    Ref<Node> numberMolde;
    Ref<Node> switchMolde;
    Ref<Node> choiceMolde;
    Ref<Node> commandMolde;
    Ref<Node> headingMolde;
    Ref<EditorController> editorController;
    std::vector<Row> rows;
    float errorTime = 0;  // how many seconds the error is still shown
};
