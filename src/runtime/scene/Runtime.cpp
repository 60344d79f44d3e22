/*
 * Drives the game frame by frame. Step advances the time, takes in loading and input, runs scripts
 * and routines, then motion, layout and drawing, and at the end removes what was destroyed. The
 * constructor sets up the one Runtime that Get returns, with the parts that Step calls. Changes of
 * focus or pause, and quitting, reach the active scripts through TellAll.
 */
#include "runtime/scene/Runtime.h"

#include <fmt/format.h>
#include <stdexcept>

#include "kit/Log.h"
#include "kit/Type.h"
#include "runtime/drawing/Renderer.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/scene/RuntimeParts.h"
#include "runtime/scene/Time.h"
#include "runtime/templates/Template.h"

namespace {

Runtime* current = nullptr;

// Because of rounding, the sum of frame times may be a tiny bit short of a fixed step.
constexpr double StepRounding = 1e-6;

void TellAll(std::string_view call, const std::function<void(Script&)>& tell) {
    // An earlier script may destroy or disable a later one in the list, so each is checked just
    // before its turn.
    for (const Ref<Script>& script : Scenes::Root().FindAll<Script>())
        if (script && script->IsActive()) RunGuarded(*script, call, [&] { tell(*script); });
}

void RaiseGuarded(const Signal<>& step, std::string_view name) {
    try {
        step.Raise();
    } catch (const std::exception& failure) {
        LogError(fmt::format("A listener of {} failed: {}", name, failure.what()));
    }
}

}  // namespace

Runtime& Runtime::Get() {
    if (!current) throw std::logic_error("There is no Runtime yet");
    return *current;
}

Runtime::Runtime(Renderer& renderer, const RuntimeOptions& options)
    : renderer(renderer),
      assets(options.assets),
      fontFiles(options.fonts),
      screenSize(options.screenSize),
      sprites(std::make_unique<SpriteLibrary>(renderer, options.drawings)) {
    if (current) throw std::logic_error("There is a Runtime already");
    // Set before the parts are made, because the SoundOutput among them is built with
    // Runtime::Get().Assets().
    current = this;
    Time::Restart();
    drawingRequested = true;
    parts = std::make_unique<RuntimeParts>();
}

Runtime::~Runtime() {
    // Closing the tree needs the other parts, since removal has the frame calls and layouts forget
    // what was destroyed.
    parts->tree.Close();
    parts.reset();
    Template::ForgetAll();
    current = nullptr;
}

Font& Runtime::GetFont() {
    if (!font) font = std::make_unique<Font>(renderer, fontFiles);
    return *font;
}

bool Runtime::Step(float seconds) {
    Time::Advance(seconds);
    parts->tree.AdvanceLoading();
    RaiseGuarded(DeviceStep, "DeviceStep");
    parts->pointers.Apply();

    RunFixedSteps();
    parts->calls.Start();
    parts->calls.Update();
    parts->routines.RunFrame();
    parts->tree.DestroyDue();
    parts->tweens.Step();
    RaiseGuarded(MotionStep, "MotionStep");
    parts->sounds.Step(Time::RealDelta());
    parts->calls.LateUpdate();

    parts->drawing.FitCanvases();
    parts->layouts.Run();
    RaiseGuarded(BeforeDraw, "BeforeDraw");
    const bool drawn = drawingRequested;
    if (drawn) {
        parts->drawing.Collect(parts->tree.Root());
        // Cleared before drawing, so a request made from here on, for example by an end-of-frame
        // routine, counts for the next frame.
        drawingRequested = false;
        parts->drawing.Draw(renderer);
    }

    parts->routines.RunEndOfFrame();
    parts->tree.RemoveDestroyed();
    return drawn;
}

// If a step were 0.02, a frame of 0.05 would run two steps and leave 0.01 for the next frame.
// During the steps Time::delta holds the step's length, and afterwards the frame's again.
void Runtime::RunFixedSteps() {
    fixedTime += Time::Delta();
    if (fixedTime + StepRounding < Time::FixedStep) return;
    const float frameDelta = std::exchange(Time::delta, Time::FixedStep);
    for (; fixedTime + StepRounding >= Time::FixedStep; fixedTime -= Time::FixedStep) {
        parts->calls.FixedUpdate();
        parts->routines.RunFixedStep();
    }
    Time::delta = frameDelta;
}

void Runtime::SetScreenSize(Vector2 points) {
    screenSize = points;
    RequestDrawing();
}

void Runtime::SetFocused(bool value) {
    if (std::exchange(focused, value) != value)
        TellAll("OnFocusChanged", [value](Script& script) { script.OnFocusChanged(value); });
}

void Runtime::SetPaused(bool value) {
    if (std::exchange(paused, value) == value) return;
    parts->sounds.Suspend(value);
    TellAll("OnPauseChanged", [value](Script& script) { script.OnPauseChanged(value); });
}

void Runtime::Quit() {
    // The flag is set before the scripts are told, so a script that calls Quit in OnQuit starts no
    // second round.
    if (!std::exchange(quitting, true)) TellAll("OnQuit", [](Script& script) { script.OnQuit(); });
}
