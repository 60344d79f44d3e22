/*
 * Shows the name of the current edit mode, the descriptions of its tools and a row for each of
 * their editable fields. Refresh compares the fields with the rows on show, and either updates
 * these or has Rebuild make new ones. An edit in a row goes back to the tool that owns the field
 * and then raises the editor's Changed event. Refusals by the editor appear as an error until
 * their time is up or the description changes.
 */
#include "editor/view/EditModePanel.h"

#include <algorithm>

#include "editor/EditModeController.h"
#include "editor/EditorController.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<EditModePanel, Base> named("Zoror3.LevelEditor.Presentation.EditModePanel");

void EditModePanel::Setup(EditorController& newEditorController) {
    editorController = newEditorController;
    editorController->Refused.Add({*this, &EditModePanel::ShowError});
}

void EditModePanel::Refresh() {
    const EditModeController& modes = *editorController->GetSystem<EditModeController>();
    modeText->SetText(NameOf(modes.CurrentEditMode()));
    std::string description;
    std::vector<std::pair<Ref<EditorGameplaySystem>, EditableField>> fields;
    for (const Ref<EditorGameplaySystem>& system : modes.CurrentControllers()) {
        description += system->Description();
        for (EditableField& field : EditableFieldsOf(*system)) fields.emplace_back(system, std::move(field));
    }
    ShowDescription(description);
    // Lists of different lengths are not equal, so this also notices added and removed fields. The
    // tool is compared too, since two tools can have like fields.
    const bool areSameRows = std::ranges::equal(rows, fields, [](const Row& row, const auto& field) {
        return row.system == field.first && row.view->Field().IsSameRowAs(field.second);
    });
    // If just values have changed, the rows stay, so that an edit does not destroy the row in
    // which it was made.
    if (!areSameRows) return Rebuild(fields);
    for (std::size_t i = 0; i < rows.size(); ++i) rows[i].view->Show(fields[i].second);
}

void EditModePanel::Rebuild(const std::vector<std::pair<Ref<EditorGameplaySystem>, EditableField>>& fields) {
    // The old nodes must go before the list is cleared, as the rows hold the references through
    // which they are reached.
    for (const Row& row : rows) {
        row.view->Forget();
        row.view->GetNode().DestroyNow();
    }
    rows.clear();
    for (const auto& [system, field] : fields) {
        using enum EditableField::Form;
        const Ref<Node>& molde = field.form == Text      ? textMolde
                                 : field.form == Number  ? numberMolde
                                 : field.form == Switch  ? switchMolde
                                 : field.form == Choice  ? choiceMolde
                                 : field.form == Command ? commandMolde
                                                         : headingMolde;
        Node& node = molde->Copy(*rowContainer);
        node.SetActive(true);
        rows.push_back({system, *node.Get<EditableFieldRow>()});
        // Takes its own copy of the reference to the tool, because the edit comes long after the
        // list of fields in Refresh is gone.
        const auto edit = [this, system](const std::string& path, const std::string& value) {
            if (system) SetEditableField(*system, path, value);
            // Raised even when there is no tool to edit.
            editorController->Changed.Raise();
        };
        rows.back().view->Setup(field, {*editorController, edit});
    }
}

void EditModePanel::FinishTyping() {
    // Goes through a copy, because finishing can pass on an edit and raise Changed. If that leads
    // to Rebuild, the list of rows is cleared during the loop.
    for (const Row& row : std::vector(rows)) row.view->FinishTyping();
}

// Once the user has selected something else, the error is no longer needed.
void EditModePanel::ShowDescription(const std::string& description) {
    // Refresh also comes here when the text is the same. Without this test, it would remove an
    // error that has only just appeared.
    if (description == descriptionText->GetText()) return;
    descriptionText->SetText(description);
    ClearError();
}

void EditModePanel::ShowError(const std::string& message) {
    errorText->SetText(message);
    // Another error replaces the text and starts the time anew.
    errorTime = 2;
}

void EditModePanel::Update() {
    // The first test keeps the time from running when no error is shown, so ClearError is called
    // just once, when the time reaches 0 or passes it.
    if (errorTime > 0 && (errorTime -= Time::Delta()) <= 0) ClearError();
}

void EditModePanel::Describe(Fields& field) {
    Base::Describe(field);
    field("modeText", modeText);
    field("descriptionText", descriptionText);
    field("errorText", errorText);
    field("rowContainer", rowContainer);
    field("textMolde", textMolde);
    field("numberMolde", numberMolde);
    field("switchMolde", switchMolde);
    field("choiceMolde", choiceMolde);
    field("commandMolde", commandMolde);
    field("headingMolde", headingMolde);
}
