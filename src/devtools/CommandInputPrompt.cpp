/*
 * Builds a small form for a command's parameters, then runs the command with the texts typed in.
 * Init makes one field per parameter, Execute collects the texts in the same order, and Close
 * removes the fields. Init needs a command with at least one parameter, since it focuses the first
 * field.
 */
#include "devtools/CommandInputPrompt.h"

#include <utility>

#include "devtools/DevelopmentToolManager.h"
#include "kit/ValueType.h"
#include "runtime/templates/Template.h"

const Named<CommandInputPrompt, Base> named("CommandInputPrompt");

void CommandInputPrompt::Init(const DevCommand& command) {
    // Removes the fields of a command that was left without being run, so that they don't mix with
    // the new ones.
    Close();
    commandInfo = command;
    SetVisible(true);
    for (const DevCommand::Parameter& parameter : command.parameters) {
        const char* molde = parameter.kind == DevCommand::ParameterKind::String  ? "Moldes/devtools/TextField"
                            : parameter.kind == DevCommand::ParameterKind::Float ? "Moldes/devtools/NumberField"
                                                                                 : "Moldes/devtools/WholeNumberField";
        const Ptr<InputField> field = Template::Find(molde)->Place<InputField>(*inputFieldsContainer);
        field->GetNode().FindNode("placeholder")->Get<Text>()->SetText(parameter.name);
        inputFields.push_back(*field);
    }
    inputFields.front()->Focus();
    // The focus has hidden the placeholder, but nobody has read yet what the field asks for.
    inputFields.front()->GetNode().FindNode("placeholder")->SetActive(true);
}

void CommandInputPrompt::Execute() {
    std::vector<std::string> texts;
    // The texts have to be read before Close, which destroys the fields.
    for (const Ref<InputField>& field : inputFields) texts.push_back(field->GetText());
    const DevCommand& command = *commandInfo;
    // Close leaves commandInfo alone, so the command can still be run and reported afterwards.
    Close();
    command.Run(texts);
    GetNode().FindAbove<DevelopmentToolManager>()->OnExecuted(command);
}

void CommandInputPrompt::Close() {
    // The list is emptied before the nodes go, so it never holds a destroyed field, and a second
    // Close finds nothing to destroy.
    for (const Ref<InputField>& field : std::exchange(inputFields, {})) field->GetNode().DestroyNow();
    SetVisible(false);
}

void CommandInputPrompt::Describe(Fields& field) {
    Base::Describe(field);
    field("inputFieldsContainer", inputFieldsContainer);
    field.Call("Execute", &CommandInputPrompt::Execute);
    field.Call("Close", &CommandInputPrompt::Close);
}
