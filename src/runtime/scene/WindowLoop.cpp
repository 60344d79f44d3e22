#include "runtime/scene/WindowLoop.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

#include "runtime/drawing/Window.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/Runtime.h"

namespace {

std::optional<Key> KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_AC_BACK:
        case SDLK_ESCAPE:
            return Key::Back;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_UP:
            return Key::Up;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_TAB:
            return Key::Tab;
        case SDLK_SPACE:
            return Key::Space;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT:
            return Key::Shift;
        case SDLK_LCTRL:
        case SDLK_RCTRL:
            return Key::Control;
        default:
            if (code < SDLK_a || code > SDLK_z) return {};
            return static_cast<Key>(static_cast<int>(Key::A) + code - SDLK_a);
    }
}

// Held down, these keys repeat, as is usual when writing. Any other key counts as pressed once.
bool Repeats(Key key) { return key == Key::Backspace || key == Key::Delete || (key >= Key::Left && key <= Key::Down); }

class Events {
  public:
    Events(Window& window, Runtime& runtime) : window(window), runtime(runtime) {}

    void Take(const SDL_Event& event) {
        if (window.HandleEvent(event)) {
            runtime.SetScreenSize({float(window.Width()), float(window.Height())});
            Runtime::RequestDrawing();
        }
        switch (event.type) {
            case SDL_QUIT:
                return runtime.Quit();
            case SDL_APP_WILLENTERBACKGROUND:
                return SetInBackground(true);
            case SDL_APP_DIDENTERFOREGROUND:
                return SetInBackground(false);
            case SDL_WINDOWEVENT:
                return TakeWindow(event.window.event);
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                return TakeMouse(event.button);
            case SDL_MOUSEMOTION:
                if (event.motion.which != SDL_TOUCH_MOUSEID) Input::Move(0, Place(event.motion.x, event.motion.y));
                return;
            case SDL_MOUSEWHEEL:
                return Input::TurnWheel(event.wheel.preciseY);
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                return TakeFinger(event.tfinger);
            case SDL_TEXTINPUT:
                return Input::Type(event.text.text);
            case SDL_KEYDOWN:
                if (const std::optional<Key> key = KeyOf(event.key.keysym.sym))
                    if (!event.key.repeat || Repeats(*key)) Input::PressKey(*key);
                return;
            case SDL_KEYUP:
                if (const std::optional<Key> key = KeyOf(event.key.keysym.sym)) Input::ReleaseKey(*key);
                return;
            default:
                return;
        }
    }
    bool IsInBackground() const { return inBackground; }

  private:
    Vector2 Place(float x, float y) const { return {x, float(window.Height()) - y}; }

    // Touches are cancelled because a finger that is lifted while another window is in front must not click here.
    void CancelTouches() {
        for (std::size_t i = 0; i < fingers.size(); ++i) Input::Cancel(static_cast<int>(i));
        fingers.fill({});
    }

    void SetInBackground(bool value) {
        if (value) CancelTouches();
        inBackground = value;
        runtime.SetPaused(value);
    }

    void TakeWindow(Uint8 event) {
        if (event == SDL_WINDOWEVENT_FOCUS_GAINED) runtime.SetFocused(true);
        if (event == SDL_WINDOWEVENT_FOCUS_LOST) {
            CancelTouches();
            runtime.SetFocused(false);
        }
        if (event == SDL_WINDOWEVENT_MINIMIZED) SetInBackground(true);
        if (event == SDL_WINDOWEVENT_RESTORED) SetInBackground(false);
    }

    void TakeMouse(const SDL_MouseButtonEvent& event) {
        if (event.which == SDL_TOUCH_MOUSEID) return;
        const int pointer = event.button == SDL_BUTTON_LEFT    ? 0
                            : event.button == SDL_BUTTON_RIGHT ? Input::RightButton
                                                               : Input::MiddleButton;
        const Vector2 place = Place(float(event.x), float(event.y));
        event.type == SDL_MOUSEBUTTONDOWN ? Input::Press(pointer, place) : Input::Release(pointer, place);
    }

    void TakeFinger(const SDL_TouchFingerEvent& event) {
        auto finger = std::find(fingers.begin(), fingers.end(), event.fingerId);
        if (event.type == SDL_FINGERDOWN && finger == fingers.end())
            finger = std::find(fingers.begin(), fingers.end(), std::nullopt);
        if (finger == fingers.end()) return;  // more fingers than there are pointers
        const int pointer = static_cast<int>(finger - fingers.begin());
        const Vector2 place = Place(event.x * float(window.Width()), event.y * float(window.Height()));
        if (event.type == SDL_FINGERDOWN) {
            *finger = event.fingerId;
            Input::Press(pointer, place);
        } else if (event.type == SDL_FINGERMOTION) {
            Input::Move(pointer, place);
        } else {
            finger->reset();
            Input::Release(pointer, place);
        }
    }

    Window& window;
    Runtime& runtime;
    std::array<std::optional<SDL_FingerID>, Input::RightButton> fingers;
    bool inBackground = false;
};

double DisplayRate() {
    SDL_DisplayMode mode;
    return SDL_GetCurrentDisplayMode(0, &mode) == 0 && mode.refresh_rate > 0 ? mode.refresh_rate : 60;
}

// Also tells the device where the text field is, because phones move the picture up if their keyboard would cover it.
void OpenKeyboard(const Window& window) {
    const Rect place = Input::WritingPlace();
    const SDL_Rect fromTop{int(place.x), window.Height() - int(place.Top()), int(place.width), int(place.height)};
    SDL_SetTextInputRect(&fromTop);
    SDL_StartTextInput();
}

int targetFrameRate = 0;

double Now() { return double(SDL_GetPerformanceCounter()) / double(SDL_GetPerformanceFrequency()); }

}  // namespace

float FrameTime(double measured, double displayRate, double& owed) {
    const double pictures = measured * displayRate, whole = std::round(pictures);
    const double rounded = whole >= 1 && std::abs(pictures - whole) < 0.2 ? whole / displayRate : measured;
    const double counted = std::clamp(rounded + owed / 20, 0.0, double(LongestFrame));
    if (measured < LongestFrame) owed += measured - counted;
    return static_cast<float>(counted);
}

void SetTargetFrameRate(int framesPerSecond) { targetFrameRate = framesPerSecond; }

void RunInWindow(Window& window, Runtime& runtime) {
    Events events(window, runtime);
    runtime.SetScreenSize({float(window.Width()), float(window.Height())});
    const double rate = DisplayRate();
    double owed = 0;
    bool keyboardOpen = false;
    SDL_StopTextInput();
    for (double last = Now(); !runtime.IsQuitting();) {
        if (keyboardOpen && !SDL_IsTextInputActive()) {
            keyboardOpen = false;
            Input::CloseKeyboard();
        }
        SDL_Event event;
        while (SDL_PollEvent(&event)) events.Take(event);
        while (events.IsInBackground() && !runtime.IsQuitting())
            if (SDL_WaitEvent(&event)) events.Take(event);

        const double now = Now();
        const bool drawn = runtime.Step(FrameTime(now - last, rate, owed));
        last = now;
        if (Input::WantsText() != keyboardOpen) {
            keyboardOpen = !keyboardOpen;
            keyboardOpen ? OpenKeyboard(window) : SDL_StopTextInput();
        }
        if (drawn) window.Swap();  // waits for the display, if there is one
        const double wantedRate = targetFrameRate > 0 ? std::min(rate, double(targetFrameRate)) : rate;
        if (const double rest = 1 / wantedRate - (Now() - now); rest > 0.001)
            SDL_Delay(static_cast<Uint32>(rest * 1000));
    }
}
