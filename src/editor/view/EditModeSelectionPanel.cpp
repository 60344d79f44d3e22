#include "editor/view/EditModeSelectionPanel.h"

#include "editor/EditModeController.h"
#include "editor/view/GeneralToggleOption.h"
#include "kit/ValueType.h"

const Named<EditModeSelectionPanel, Base> named("Zoror3.LevelEditor.Presentation.EditModeSelectionPanel");

void EditModeSelectionPanel::Setup(EditModeController& newModes) {
    modes = newModes;
    for (const auto& [mode, name] : NamesOf(EditMode())) {
        if (mode == EditMode::None || mode == EditMode::Mushroom) continue;
        Node& option = toggleOptionMolde->Copy(*container);
        option.SetActive(true);
        option.Get<GeneralToggleOption>()->Setup(name, {*this, [this, mode] { modes->SetMode(mode); }});
    }
}

void EditModeSelectionPanel::Describe(Fields& field) {
    Base::Describe(field);
    field("container", container);
    field("toggleOptionMolde", toggleOptionMolde);
}
