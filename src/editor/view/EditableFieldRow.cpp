#include "editor/view/EditableFieldRow.h"

#include "editor/view/GeneralToggleOption.h"
#include "kit/ValueType.h"

const Named<EditableFieldRow, Base> named("Zoror3.LevelEditor.Presentation.EditableFieldRow");

namespace {

// Options may be full names of classes, of which only the last part is shown.
std::string ShownNameOf(const std::string& option) {
    return option.empty() ? "NONE" : option.substr(option.rfind('.') + 1);
}

}  // namespace

void EditableFieldRow::Setup(const EditableField& newField, Delegate<const std::string&, const std::string&> onEdited) {
    GetNode().SetName(newField.path);
    labelText->SetText(newField.Label());
    if (input) input->Ended.Add({*this, &EditableFieldRow::Edit});
    if (toggle) toggle->Changed.Add({*this, [this](bool isOn) { Edit(isOn ? "true" : "false"); }});
    field = newField;
    if (options) AddOptions();
    Show(newField);
    edited = std::move(onEdited);
}

void EditableFieldRow::Show(const EditableField& newField) {
    field = newField;
    if (input && !input->IsFocused()) input->SetText(field.value, Notice::Silent);
    if (toggle) toggle->SetOn(field.value == "true", Notice::Silent);
    if (valueText) valueText->SetText(IsAlwaysOpen() ? "" : ShownNameOf(field.value));
    if (!options) return;
    for (std::size_t i = 0; i < field.options.size(); ++i)
        if (const Ptr<Node> option = options->FindNode(ShownNameOf(field.options[i])))
            option->Get<GeneralToggleOption>()->Show(field.options[i] == field.value);
}

void EditableFieldRow::AddOptions() {
    for (const std::string& value : field.options) {
        if (IsAlwaysOpen() && value == "None") continue;
        Node& option = toggleOptionMolde->Copy(*options);
        option.SetActive(true);
        const auto choose = [this, value] {
            options->SetActive(IsAlwaysOpen());
            Edit(value);
        };
        const auto unchoose = [this, value] {
            options->SetActive(IsAlwaysOpen());
            if (IsAlwaysOpen() && field.value == value) Edit("None");
        };
        option.Get<GeneralToggleOption>()->Setup(ShownNameOf(value), {*this, choose}, {*this, unchoose});
    }
    options->SetActive(IsAlwaysOpen());
}

void EditableFieldRow::ToggleOptions() {
    if (IsAlwaysOpen()) return;
    options->SetActive(!options->IsActive());
    Show(field);
}

void EditableFieldRow::Edit(const std::string& value) {
    if (value != field.value) edited(field.path, value);
}

void EditableFieldRow::FinishTyping() {
    if (input) input->Unfocus();
}

void EditableFieldRow::Describe(Fields& described) {
    Base::Describe(described);
    described("labelText", labelText);
    described("input", input, {.optional = true});
    described("toggle", toggle, {.optional = true});
    described("valueText", valueText, {.optional = true});
    described("options", options, {.optional = true});
    described("toggleOptionMolde", toggleOptionMolde, {.optional = true});
    described.Call("Run", &EditableFieldRow::Run);
    described.Call("ToggleOptions", &EditableFieldRow::ToggleOptions);
}
