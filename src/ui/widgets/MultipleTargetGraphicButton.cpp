/*
 * Gives each graphic that is found from the button's node the tint of the current state, and greys
 * it while the button is not interactable.
 */
#include "ui/widgets/MultipleTargetGraphicButton.h"

#include "kit/Type.h"

const Named<MultipleTargetGraphicButton, Button> named("NewCoreArchitecture.Utility.MultipleTargetGraphicButton");

void MultipleTargetGraphicButton::ShowState() {
    for (const Ref<Graphic>& graphic : GetNode().FindAll<Graphic>(Search::Everything)) {
        graphic->SetTint(StateColor());
        graphic->SetGrey(!IsInteractable());
    }
}
