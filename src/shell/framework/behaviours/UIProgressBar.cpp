/*
 * Scales a node's width by a clamped share of its full width, which is recorded once, by whichever
 * of Start and Set comes first.
 */
#include "shell/framework/behaviours/UIProgressBar.h"

#include <algorithm>

#include "kit/Type.h"
#include "shell/framework/behaviours/Share.h"

const Named<UIProgressBar, Base> named("Quorvix.UIProgressBar");

void UIProgressBar::Setup() { initwidth = GetNode().Size().x; }

// Set may have been called before the first frame.
void UIProgressBar::Start() {
    if (!initwidth) Setup();
}

void UIProgressBar::Set(float value, float maxValue) {
    if (!initwidth) Setup();
    // With a full width of 200, 3 of 4 gives 150. Values beyond the maximum stop at 200.
    GetNode().SetWidth(*initwidth * std::clamp(Share(value, maxValue), 0.f, 1.f));
}
