/*
 * Scales a frame and resizes it by the inverse, so that it still covers its parent exactly. Fit
 * runs when the frame is enabled and when its size changes.
 */
#include "ui/widgets/NarrowScreenFrame.h"

#include <algorithm>

#include "kit/ValueType.h"

const Named<NarrowScreenFrame, Base> named("NarrowScreenFrame");

// Multiplies the scales on the way up: a frame of 0.5 inside one of 0.8 gives 0.4.
float NarrowScreenFrame::ScaleAround(const Node& node) {
    float scale = 1;
    for (Ptr<NarrowScreenFrame> frame = node.FindAbove<NarrowScreenFrame>(); frame;
         frame = frame->GetNode().Parent()->FindAbove<NarrowScreenFrame>())
        scale *= frame->GetNode().Scale().x;
    return scale;
}

void NarrowScreenFrame::Fit() {
    const Vector2 screen = GetNode().Parent()->Size();
    if (screen.x <= 0) return;
    // A panel that stretches with the screen has hardly any size of its own, so it never gets smaller.
    const float needed = panel ? panel->SizeDelta().x + 2 * margin : neededWidth;
    // With 1080 needed, a screen of 900 gives 900 / 1080 = 0.83. The frame then gets 180 more
    // units of width, and 1080 * 0.83 fills the 900 again.
    const float fitting = screen.x / std::clamp(screen.x, needed, std::max(needed, filledWidth));
    const float scale = std::max(fitting, screen.y / filledHeight);
    const Vector2 room = screen / scale - screen;
    if (GetNode().SizeDelta() == room) return;
    GetNode().SetScale(scale);
    GetNode().SetSizeDelta(room);
}

void NarrowScreenFrame::Describe(Fields& field) {
    Base::Describe(field);
    field("neededWidth", neededWidth);
    field("filledWidth", filledWidth);
    field("filledHeight", filledHeight);
    field("around", panel, {.optional = true});
    field("margin", margin);
}
