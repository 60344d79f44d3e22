#include "shell/framework/PopupBackgroundPanel.h"

#include "kit/Type.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameState.h"

const Named<PopupBackgroundPanel, Script> named("Quorvix.PopupBackgroundPanel");

namespace {
constexpr double ShortestLook = 0.5;  // seconds that somebody needs to mean this popup
}

void PopupBackgroundPanel::SetPopup(Ref<GameState> value) {
    if (std::exchange(myPopup, value) != value) movedAt = Time::RealNow();
}

void PopupBackgroundPanel::OnClick(const PointerEvent& event) {
    if (Time::RealNow() - movedAt < ShortestLook) return;
    if (myPopup && myPopup->IsBackgroundClickable()) myPopup->Back();
}
