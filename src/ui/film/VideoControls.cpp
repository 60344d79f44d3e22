#include "ui/film/VideoControls.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tweens.h"

const Named<VideoProgressPresentation, Base> namedProgress("VideoProgressPresentation");
const Named<ControllerAutoHider, Base> namedHider("ControllerAutoHider");

void VideoProgressPresentation::UpdateProgress(float progress) {
    indicator->SetAnchoredPosition({GetNode().Size().x * progress, 0});
    filler->SetFillAmount(progress);
}

void VideoProgressPresentation::OnPress(const PointerEvent& event) {
    Follow(event);
    OnPointerDown.Raise();
}

void VideoProgressPresentation::OnRelease(const PointerEvent& event) {
    Follow(event);
    OnPointerUp.Raise();
}

void VideoProgressPresentation::Follow(const PointerEvent& event) {
    const Rect bar = GetNode().LocalRect();
    const float progress = (event.PositionOn(GetNode()).x - bar.x) / bar.width;
    OnUpdateIndicatorPosition.Raise(std::clamp(progress, 0.f, 1.f));
}

void VideoProgressPresentation::Describe(Fields& field) {
    Base::Describe(field);
    field("indicator", indicator);
    field("filler", filler);
}

void ControllerAutoHider::ShowController() {
    showButton->SetActive(false);
    canvasGroup->SetTouchable(true);
    FadeTo(1);
    StartWaitAndHideTimer();
}

void ControllerAutoHider::HideController() {
    StopWaitAndHideTimer();
    showButton->SetActive(true);
    canvasGroup->SetTouchable(false);
    FadeTo(0);
}

void ControllerAutoHider::StartWaitAndHideTimer() {
    StopWaitAndHideTimer();
    StartRoutine(WaitAndHide());
}

Routine ControllerAutoHider::WaitAndHide() {
    co_await Seconds(3);
    HideController();
}

void ControllerAutoHider::FadeTo(float alpha) {
    fade.Stop();
    fade = ::FadeTo(*canvasGroup, alpha, 0.3f).SetEase(Ease::Linear);
}

void ControllerAutoHider::Describe(Fields& field) {
    Base::Describe(field);
    field("canvasGroup", canvasGroup);
    field("showButton", showButton);
    field.Call("ShowController", &ControllerAutoHider::ShowController);
}
