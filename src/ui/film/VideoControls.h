#pragma once

#include "foundation/platform/Base.h"
#include "kit/Signal.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Pointer.h"
#include "runtime/motion/Tween.h"

// The progress bar of a film. A finger on it takes the film to any other place.
class VideoProgressPresentation : public Base, public PressHandler, public DragHandler {
  public:
    void UpdateProgress(float progress);

    Signal<float> OnUpdateIndicatorPosition;  // 0 to 1
    Signal<> OnPointerDown;
    Signal<> OnPointerUp;

    void OnPress(const PointerEvent& event) override;
    void OnRelease(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }
    void OnEndDrag(const PointerEvent& event) override { Follow(event); }

    void Describe(Fields& field) override;

  private:
    void Follow(const PointerEvent& event);

    Ref<Node> indicator;
    Ref<Image> filler;
};

// Hides a film's controls when nobody has touched them for a while; a tap anywhere brings them back.
class ControllerAutoHider : public Base {
  public:
    void ShowController();
    void HideController();
    void StartWaitAndHideTimer();
    void StopWaitAndHideTimer() { StopRoutines(); }

    void Describe(Fields& field) override;

  protected:
    void OnEnabled() override { ShowController(); }

  private:
    Routine WaitAndHide();
    void FadeTo(float alpha);

    Ref<CanvasGroup> canvasGroup;  // with all controls
    Ref<Node> showButton;          // covers the screen while they are hidden
    Tween fade;
};
