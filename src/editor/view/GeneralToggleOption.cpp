#include "editor/view/GeneralToggleOption.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<GeneralToggleOption, Base> named("Zoror3.LevelEditor.Presentation.GeneralToggleOption");

void GeneralToggleOption::Setup(std::string_view name, Delegate<> onSelected, Delegate<> onUnselected) {
    GetNode().SetName(name);
    nameText->SetText(name);
    GetNode().Get<Toggle>()->Changed.Add(
        {*this, [onSelected, onUnselected](bool isOn) { (isOn ? onSelected : onUnselected)(); }});
}

void GeneralToggleOption::Describe(Fields& field) {
    Base::Describe(field);
    field("nameText", nameText);
}
