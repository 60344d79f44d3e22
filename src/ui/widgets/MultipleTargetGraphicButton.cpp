#include "ui/widgets/MultipleTargetGraphicButton.h"

void MultipleTargetGraphicButton::ShowState() {
    for (const Ref<Graphic>& graphic : GetNode().FindAll<Graphic>(Search::Everything)) {
        graphic->SetTint(StateColor());
        graphic->SetGrey(!IsInteractable());
    }
}
