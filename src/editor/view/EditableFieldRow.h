#pragma once

#include "editor/EditableFields.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/InputField.h"
#include "runtime/interface/Text.h"
#include "runtime/interface/Toggle.h"

// One value of a tool: a text, a switch, a choice, a command or just a heading. Each has a template of its own.
class EditableFieldRow : public Base {
  public:
    void Setup(const EditableField& newField, Delegate<const std::string&, const std::string&> onEdited);
    void Show(const EditableField& newField);  // call it when the value has changed
    const EditableField& Field() const { return field; }

    void FinishTyping();  // passes on what was typed
    void Forget() { edited = {}; }

    void Describe(Fields& field) override;

  private:
    void Edit(const std::string& value);
    void Run() { edited(field.path, {}); }
    void AddOptions();
    void ToggleOptions();
    // Up to four options are always visible. The option "None" has no button then, as it is set when no other is on.
    bool IsAlwaysOpen() const { return field.options.size() <= 4; }

    Ref<Text> labelText;
    Ref<InputField> input;
    Ref<Toggle> toggle;
    Ref<Text> valueText;
    Ref<Node> options;
    Ref<Node> toggleOptionMolde;
    EditableField field;
    Delegate<const std::string&, const std::string&> edited;  // the path and the new value
};
