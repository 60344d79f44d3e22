#include "shell/framework/PopupBackgroundPanel.h"

#include "kit/Type.h"
#include "shell/framework/GameState.h"

const Named<PopupBackgroundPanel, Script> named("Quorvix.PopupBackgroundPanel");

void PopupBackgroundPanel::OnClick(const PointerEvent& event) {
    if (myPopup && myPopup->IsBackgroundClickable()) myPopup->Back();
}
