/*
 * Turns touches into a value between two ends and shows it by moving anchors. Presses and drags go
 * through Follow to SetValue, which limits the value, shows it and then tells the listeners.
 */
#include "runtime/interface/Slider.h"

#include <cmath>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<Slider, Control> named("Runtime.Slider");

// Equal ends would divide by zero.
float Slider::Progress() const { return maximum == minimum ? 0 : (value - minimum) / (maximum - minimum); }

void Slider::SetValue(float newValue, Notice notice) {
    // std::clamp needs its bounds in order, so the upper one is never below the minimum: with ends
    // 5 and 2 the value becomes 5.
    newValue = std::clamp(wholeNumbers ? std::round(newValue) : newValue, minimum, std::max(minimum, maximum));
    if (newValue == value) return;
    value = newValue;
    ShowValue();
    if (notice == Notice::Silent) return;
    Changed.Raise(value);
    changed(value);
}

void Slider::SetRange(float newMinimum, float newMaximum) {
    minimum = newMinimum;
    maximum = newMaximum;
    SetValue(value);
    // SetValue returns early if the value stays, yet its place may move: 5 is halfway from 0 to
    // 10, but a quarter of the way to 20.
    ShowValue();
}

void Slider::OnPress(const PointerEvent& event) {
    Control::OnPress(event);
    Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    const Rect track = GetNode().LocalRect();
    // On a track from -50 with width 200, a touch at 30 gives 0.4. Touches past the track
    // overshoot here and are limited by SetValue.
    if (track.width > 0) SetValue(std::lerp(minimum, maximum, (event.PositionOn(GetNode()).x - track.x) / track.width));
}

void Slider::OnCreated() { ShowValue(); }

void Slider::ShowValue() {
    const float place = Progress();
    if (fill) fill->SetAnchors({0, 0}, {place, 1});
    if (handle) handle->SetAnchors({place, handle->AnchorMin().y}, {place, handle->AnchorMax().y});
}

void Slider::Describe(Fields& field) {
    Control::Describe(field);
    field("minimum", minimum);
    field("maximum", maximum);
    field("value", value);
    field("wholeNumbers", wholeNumbers);
    field("fill", fill, {.optional = true});
    field("handle", handle, {.optional = true});
    field("changed", changed);
}
