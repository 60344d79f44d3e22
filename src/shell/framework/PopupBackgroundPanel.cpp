#include "shell/framework/PopupBackgroundPanel.h"

#include "kit/Type.h"
#include "runtime/interface/Canvas.h"
#include "runtime/motion/Tween.h"
#include "runtime/scene/Time.h"
#include "shell/framework/GameManager.h"

const Named<PopupBackgroundPanel, Script> named("Quorvix.PopupBackgroundPanel");

namespace {
constexpr double ShortestLook = 0.5;  // seconds; an earlier tap was not meant for this popup
constexpr float FadeDuration = 0.15f;
}  // namespace

void PopupBackgroundPanel::SetPopup(Ref<GameState> value) {
    if (std::exchange(myPopup, value) != value) movedAt = Time::RealNow();
}

void PopupBackgroundPanel::Darken() {
    CanvasGroup& group = *GetNode().Get<CanvasGroup>();
    group.SetAlpha(fadingCopy ? fadingCopy->Alpha() : 0);
    if (fadingCopy) fadingCopy->GetNode().Destroy();
    FadeTo(group, 1, FadeDuration);
}

void PopupBackgroundPanel::LightUp(Node& canvas) {
    const Ptr<CanvasGroup> popup = GetNode().Parent()->FindAbove<CanvasGroup>();
    fadingCopy = *GetNode().Copy(canvas).Get<CanvasGroup>();
    fadingCopy->SetTouchable(false);
    fadingCopy->SetAlpha(GetNode().Get<CanvasGroup>()->Alpha() * (popup ? popup->Alpha() : 1));
    FadeTo(*fadingCopy, 0, FadeDuration);
    fadingCopy->GetNode().Destroy(FadeDuration);
}

void PopupBackgroundPanel::OnClick(const PointerEvent& event) {
    if (Time::RealNow() - movedAt < ShortestLook) return;
    // What lies above without a background of its own, such as a tutorial, would close together with the popup.
    const bool isOnTop = myPopup && myPopup.Get() == GameManager::Instance()->CurrentPopup();
    if (isOnTop && myPopup->IsBackgroundClickable()) myPopup->Back();
}
