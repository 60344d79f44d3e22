/*
 * Runs the real window loop with scripts that play the user. Their routines push SDL events into
 * the queue, wait some frames for the loop to pass them on, and finally push SDL_QUIT, which makes
 * RunInWindow return so that the test can compare what the scripts recorded. Frame timing is
 * tested apart from this, by calling FrameTime directly.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "runtime/interface/Canvas.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/Input.h"
#include "runtime/interface/InputField.h"
#include "runtime/interface/TouchArea.h"
#include "runtime/scene/WindowLoop.h"
#include "tests/support/runtime/Stage.h"

TEST(WindowLoopTest, FrameTimeIsRoundedToDisplayFrames) {
    struct Case {
        double measured;
        float counted;
    };
    // At 60 Hz a frame is about 0.0167 seconds, so 0.0165 counts as one and 0.0345 as two. 0.025
    // is one and a half frames and 0.002 far less than one, so both stay as measured, and 3
    // seconds are cut to 0.1.
    for (const Case& c : {Case{0.0165, 1 / 60.f}, {0.0345, 2 / 60.f}, {0.025, 0.025f}, {0.002, 0.002f}, {3, 0.1f}}) {
        // Starts at zero for each case, so that no case inherits a remainder from the one before.
        double owed = 0;
        EXPECT_FLOAT_EQ(FrameTime(c.measured, 60, owed), c.counted) << c.measured;
    }
    double owed = 0, counted = 0;
    // The remainder in owed is carried along here. 600 times 0.019 is 11.4 seconds; rounding each
    // frame to 1/60 without it would give just 10.
    for (int frame = 0; frame < 600; ++frame) counted += FrameTime(0.019, 60, owed);
    EXPECT_NEAR(counted, 11.4, 0.1) << "frame times add up to the real time on a slow phone";
}

namespace {

// Acts as a user through the window's own events, and then quits.
class User : public Script {
  public:
    std::string heard;

  protected:
    void Start() override { StartRoutine(Play()); }
    void OnPauseChanged(bool paused) override { heard += paused ? "paused " : "back "; }
    void OnQuit() override { heard += "quit"; }

  private:
    Routine Play() {
        co_await NextFrame();
        // One event serves for all pushes: SDL copies it into the queue, and only its type
        // changes.
        SDL_Event event{};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = 560;
        // SDL counts y from the top, so this point lies in the upper half, where the button is.
        event.button.y = 100;
        // One full click, and then a press that is still held when the game goes to the
        // background. The wait after each event gives it a frame of its own.
        for (const Uint32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP, SDL_MOUSEBUTTONDOWN}) {
            event.type = type;
            SDL_PushEvent(&event);
            co_await NextFrame();
        }
        // The game goes to the background while a finger is on the button.
        for (const Uint32 type : {SDL_APP_WILLENTERBACKGROUND, SDL_MOUSEBUTTONUP, SDL_APP_DIDENTERFOREGROUND}) {
            event.type = type;
            // Pushed without a wait in between, so the release arrives between leaving and
            // returning, and must not count as a click.
            SDL_PushEvent(&event);
        }
        co_await Frames(2);
        event.type = SDL_QUIT;
        SDL_PushEvent(&event);
    }
};

}  // namespace

TEST(WindowLoopTest, ForwardsTouchesPausesAndQuittingToTheGame) {
    // The last argument of 0 keeps a driver that is already set in the environment. The offscreen
    // driver needs no display.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window;
    // Uses the window's renderer, so the window must be declared first and be destroyed last.
    Runtime runtime(window.GetRenderer());
    Node& canvas = Scenes::AddEmpty("Game").AddChild("Canvas");
    canvas.AddScript<Canvas>();
    Node& upper = canvas.AddChild("upper");
    upper.SetAnchors({0, 0.5f}, {1, 1});
    upper.AddScript<TouchArea>();
    Button& button = upper.AddScript<Button>();
    User& user = canvas.AddScript<User>();
    button.Clicked.Add({user, [&user] { user.heard += "clicked "; }});
    RunInWindow(window, runtime);
    EXPECT_EQ(user.heard, "clicked paused back quit");
}

namespace {

// Holds down two keys, which the device then reports again and again.
class HeldKeys : public Script {
  public:
    int backs = 0;
    int backspaces = 0;

  protected:
    void Start() override { StartRoutine(Play()); }
    void Update() override {
        // Adds 1 in each frame in which the key counts as newly pressed.
        backs += Input::WentDown(Key::Back);
        backspaces += Input::WentDown(Key::Backspace);
    }

  private:
    static Routine Play() {
        for (int i = 0; i < 3; ++i) {
            for (const SDL_Keycode key : {SDLK_ESCAPE, SDLK_BACKSPACE}) {
                SDL_Event event{};
                event.type = SDL_KEYDOWN;
                event.key.keysym.sym = key;
                // The first round is the real press; the other two are marked as repeats, as SDL
                // does for a held key.
                event.key.repeat = i > 0;
                SDL_PushEvent(&event);
            }
            // Gives each round its own frames, since Update counts a key at most once per frame.
            co_await Frames(2);
        }
        SDL_Event quit{};
        quit.type = SDL_QUIT;
        SDL_PushEvent(&quit);
    }
};

}  // namespace

TEST(WindowLoopTest, OnlyTextKeysRepeatWhileHeld) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window;
    Runtime runtime(window.GetRenderer());
    const HeldKeys& keys = Scenes::AddEmpty("Game").AddScript<HeldKeys>();
    RunInWindow(window, runtime);
    // Three key events each: a repeated Back would leave several screens at once, while a held
    // Backspace should go on deleting.
    EXPECT_EQ(keys.backs, 1);
    EXPECT_EQ(keys.backspaces, 3);
}

namespace {

// Filled by the replacement of SDL_SetTextInputRect below, and read after the loop has ended.
SDL_Rect writtenAt;

// A user who closes the keyboard with the device's own button, and then touches the field again.
class Writer : public Script {
  public:
    std::string seen;

  protected:
    void Start() override { StartRoutine(Play()); }

  private:
    Routine Play() {
        InputField& field = *GetNode().Get<InputField>();
        // Notes the field's focus and SDL's keyboard state together, since the two must agree
        // after each action.
        const auto look = [this, &field] {
            seen += field.IsFocused() ? "writes" : "rests";
            seen += SDL_IsTextInputActive() ? " open, " : " closed, ";
        };
        field.OnClick({});
        co_await Frames(2);
        look();
        // Stands in for the device's own button: the keyboard closes without the field being told,
        // and the field has to notice and give up its focus.
        SDL_StopTextInput();
        co_await Frames(2);
        look();
        field.OnClick({});
        co_await Frames(2);
        look();
        SDL_Event quit{};
        quit.type = SDL_QUIT;
        SDL_PushEvent(&quit);
    }
};

}  // namespace

// Replaces SDL's own function, to record where the device is told that the edited text is.
void SDL_SetTextInputRect(const SDL_Rect* rect) { writtenAt = *rect; }

TEST(WindowLoopTest, TouchedFieldReopensAClosedKeyboard) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Window window;
    Runtime runtime(window.GetRenderer());
    Node& game = Scenes::AddEmpty("Game");
    game.AddScript<Canvas>();
    Node& line = game.AddChild("line");
    line.SetSizeDelta({200, 60});
    // The interface counts y upwards and SDL downwards, so 200 below the middle must arrive as a y
    // greater than half the window's height.
    line.SetAnchoredPosition({0, -200});
    line.AddScript<InputField>();
    const Writer& writer = line.AddScript<Writer>();
    RunInWindow(window, runtime);
    EXPECT_EQ(writer.seen, "writes open, rests closed, writes open, ");
    EXPECT_GT(writtenAt.y, window.Height() / 2) << "device is told that the field is in the lower half";
    EXPECT_LE(writtenAt.y + writtenAt.h, window.Height());
}
