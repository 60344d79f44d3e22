#include "shell/framework/PopupBackgroundPanel.h"

#include "shell/framework/GameState.h"

void PopupBackgroundPanel::OnClick(const PointerEvent& event) {
    if (myPopup && myPopup->IsBackgroundClickable()) myPopup->Back();
}
