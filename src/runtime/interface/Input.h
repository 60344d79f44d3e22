#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "runtime/Math.h"
#include "runtime/scene/Node.h"

// The letters are only for developers' shortcuts. What players write goes to a WritingHandler.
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

// Is told what the user writes. Keys and touches arrive in their order, even when several come in one frame.
class WritingHandler {
  public:
    virtual void OnType(std::string_view letters) = 0;
    virtual void OnKey(Key key) = 0;
    virtual void OnTouchElsewhere() = 0;

  protected:
    ~WritingHandler() = default;
};

// What the device reported by the beginning of this frame. Places are in points from the window's lower left corner.
class Input {
  public:
    // Pointer 0 is the first touch, or the mouse with its left button; further fingers follow.
    static constexpr int RightButton = 8, MiddleButton = 9;
    static bool WentDown(int pointer);
    static bool IsDown(int pointer);
    static bool WentUp(int pointer);
    static Vector2 Position(int pointer = 0);
    static void ForgetTap();  // the next tap goes to whatever lies there, even if it follows quickly
    static void PassTapOn();  // what lay below the thing that this tap has closed gets the tap, too, in the next frame
    // This popup opens now. Unless the player has asked for it, taps only reach it once he has had time to notice it.
    static void Appear(const Node& popup);

    static bool WentDown(Key key);
    static bool IsDown(Key key);
    static void Use(Key key);  // hides the press from others: a back key that closes the keyboard must close no popup
    static float Wheel();      // how far it was turned away from the user since the last frame, in notches

    // The device's keyboard is open while any field wants text. Each true has to be followed by a false.
    static void WantText(bool value);
    static bool WantsText();
    static void WriteTo(Ref<Script> writer);  // a WritingHandler; the former one gets OnTouchElsewhere
    static Rect WritingPlace();               // the writer's place on the screen, which the keyboard must not cover

    // The touchable nodes at a place on the screen, front to back.
    static std::vector<Ref<Node>> ObjectsAt(Vector2 position);

    // Called by the window, or by code that plays a user. Each call takes effect in the next frame.
    static void Press(int pointer, Vector2 position);
    static void Move(int pointer, Vector2 position);
    static void Release(int pointer, Vector2 position);
    static void Cancel(int pointer);  // the device took the touch away: no click
    static void NoticePopups();       // the user has seen what has just opened, and his next tap is meant for it
    static void PressKey(Key key);
    static void ReleaseKey(Key key);
    static void Type(std::string_view text);
    static void CloseKeyboard();  // the user closed it with the device's own button; the writer gets OnTouchElsewhere
    static void TurnWheel(float notches);
};
