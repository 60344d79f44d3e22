#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "runtime/Math.h"
#include "runtime/scene/Node.h"

// The letters are there for those who make games; what players write comes to a WritingHandler.
enum class Key {
    Back,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Tab,
    Space,
    Shift,
    Control,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z
};

// Hears what a user writes, in the order of keys and touches, however many come in one frame.
class WritingHandler {
  public:
    virtual void OnType(std::string_view letters) = 0;
    virtual void OnKey(Key key) = 0;
    virtual void OnTouchElsewhere() = 0;

  protected:
    ~WritingHandler() = default;
};

// What the device told at the beginning of this frame. Places are in the window's points from its lower left corner.
class Input {
  public:
    // Pointer 0 is the first touch, or the mouse with its left button; further fingers follow.
    static constexpr int RightButton = 8, MiddleButton = 9;
    static bool WentDown(int pointer);
    static bool IsDown(int pointer);
    static bool WentUp(int pointer);
    static Vector2 Position(int pointer = 0);
    static void ForgetTap();  // the next one is for what lies there then, however soon it comes

    static bool WentDown(Key key);
    static bool IsDown(Key key);
    static void Use(Key key);  // nobody else hears of this press: a back key that closes the keyboard closes no popup
    static float Wheel();      // how far it was turned since the last frame, away from the user, in notches

    // Opens and closes the device's keyboard.
    static void WantText(bool value);
    static bool WantsText();
    static void WriteTo(Ref<Script> writer);  // a WritingHandler; to the former one it is a touch elsewhere
    static Rect WritingPlace();               // where that is on the screen: the keyboard is not to lie over it

    // What lies under a place of the screen and can be touched, front to back.
    static std::vector<Ref<Node>> ObjectsAt(Vector2 position);

    // Fed by the window, or by a script that plays a user. Each takes effect in the next frame.
    static void Press(int pointer, Vector2 position);
    static void Move(int pointer, Vector2 position);
    static void Release(int pointer, Vector2 position);
    static void Cancel(int pointer);  // the device took the touch away: no click
    static void PressKey(Key key);
    static void ReleaseKey(Key key);
    static void Type(std::string_view text);
    static void CloseKeyboard();  // the user did it with the device's own button: a touch elsewhere for who writes
    static void TurnWheel(float notches);
};
