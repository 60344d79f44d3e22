/*
 * Fades a caption in over the map, holds it, reports back and fades it out again. Setup starts the
 * Show routine, which changes the alpha once a frame until the node is switched off.
 */
#include "map/story/ScenarioScreen.h"

#include <algorithm>

#include "foundation/base/Completion.h"
#include "kit/ValueType.h"
#include "runtime/scene/Time.h"

const Named<ScenarioScreen, Base> named("ScenarioScreen");

void ScenarioScreen::Setup(const std::string& text, Delegate<> onFinish) {
    screenText->SetText(text);
    screen->GetNode().SetActive(true);
    screen->SetAlpha(0);
    // An earlier fade has to stop first, or two routines would set the same alpha.
    StopRoutines();
    StartRoutine(Show(std::move(onFinish)));
}

Routine ScenarioScreen::Show(Delegate<> onFinish) {
    const Completion finished(std::move(onFinish));
    float alpha = 0;
    while (alpha < 1) {
        co_await Frames(1);
        alpha = std::min(alpha + fadeSpeed * Time::Delta(), 1.f);
        screen->SetAlpha(alpha);
    }
    co_await Seconds(delayDuraion);
    // The caption is still fully opaque here, so whatever the callback changes behind it is
    // covered.
    finished();
    while (alpha > 0) {
        co_await Frames(1);
        alpha = std::max(alpha - fadeSpeed * Time::Delta(), 0.f);
        screen->SetAlpha(alpha);
    }
    screen->GetNode().SetActive(false);
}

void ScenarioScreen::Describe(Fields& field) {
    Base::Describe(field);
    field("screen", screen);
    field("screenText", screenText);
    field("fadeSpeed", fadeSpeed);
    field("delayDuraion", delayDuraion);
}
