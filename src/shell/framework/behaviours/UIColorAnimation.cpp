/*
 * Advances a clock each frame, turns it into a share of the cycle and gives the graphic the
 * gradient's colour at that share. The wrap mode decides what the clock does at the end of the
 * cycle, the copy mode which channels are overwritten. UIGradientColor has no clock and only looks
 * up colours for its callers.
 */
#include "shell/framework/behaviours/UIColorAnimation.h"

#include <algorithm>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"
#include "shell/framework/behaviours/Share.h"

const Named<UIColorAnimation, Script> namedUIColorAnimation("Quorvix.UIColorAnimation");
const Named<UIGradientColor, Script> namedUIGradientColor("Quorvix.UIGradientColor");

void UIColorAnimation::Advance() {
    const float step = speed * Time::Delta();
    switch (wrapMode) {
        case ColorWrapMode::PingPong:
            // The clamp makes the equality test below reliable: at 0.9 of length 1, going forward,
            // a step of 0.2 gives exactly 1, and the direction turns.
            time = std::clamp(time + timeAdvance * step, 0.f, length);
            if (time == length || time == 0) timeAdvance = -timeAdvance;
            break;
        case ColorWrapMode::Loop:
            time += step;
            // The excess is dropped: from 0.9, a step of 0.2 with length 1 restarts at 0, not at
            // 0.1.
            if (time > length) time = 0;
            break;
        case ColorWrapMode::Once:
            // Stays at the end, so the last colour is set again in every later frame.
            time = std::min(time + step, length);
            break;
    }
    // Share makes 0 of 0 a 0, so a cycle of length 0 shows the gradient's start.
    const Color color = gradient.At(Share(time, length));
    // Read anew each time, so changes other code makes to the channels not copied are kept.
    const Color before = graphic->GetColor();
    switch (copyMode) {
        case ColorCopyMode::All:
            return graphic->SetColor(color);
        case ColorCopyMode::RGB:
            return graphic->SetColor(color.WithAlpha(before.a));
        case ColorCopyMode::A:
            return graphic->SetColor(before.WithAlpha(color.a));
    }
}

void UIColorAnimation::Describe(Fields& field) {
    Script::Describe(field);
    field("graphic", graphic);
    field("gradient", gradient);
    field("copyMode", copyMode);
    field("wrapMode", wrapMode);
    field("speed", speed);
    field("length", length);
}

// 3 of 4 looks up the gradient at 0.75; the share is not clamped here.
Color UIGradientColor::Evaluate(float value, float max) const { return gradient.At(Share(value, max)); }

void UIGradientColor::Describe(Fields& field) {
    Script::Describe(field);
    field("gradient", gradient);
}
