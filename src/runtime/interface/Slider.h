/*
 * A control whose value follows the finger. A press and each stage of a drag take the same path,
 * so the value jumps to the touched place without a drag being needed.
 */
#pragma once

#include "runtime/interface/Control.h"
#include "runtime/interface/Toggle.h"

// A value between two ends, set by touching or dragging. `fill` grows with it and `handle` moves along.
class Slider : public Control, public DragHandler {
  public:
    float Value() const { return value; }
    void SetValue(float newValue, Notice notice = Notice::Tell);
    float Minimum() const { return minimum; }
    float Maximum() const { return maximum; }
    void SetRange(float newMinimum, float newMaximum);
    float Progress() const;  // 0 to 1
    // Raised with the value after rounding and limiting, but not if it stayed the same or was set
    // with Notice::Silent.
    Signal<float> Changed;

    void OnPress(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }
    // The place where the finger is lifted counts too.
    void OnEndDrag(const PointerEvent& event) override { Follow(event); }
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void Follow(const PointerEvent& event);
    void ShowValue();

    float value = 0;
    float minimum = 0;
    float maximum = 1;
    bool wholeNumbers = false;
    Ref<Node> fill;
    Ref<Node> handle;
    Reaction changed;
};
