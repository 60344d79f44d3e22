#pragma once

#include <array>
#include <string>
#include <vector>

#include "runtime/interface/Input.h"
#include "runtime/interface/Pointer.h"

// Collects what the device reports and passes it on to the scripts that handle it, once a frame.
class PointerDispatch {
  public:
    enum class Kind { Press, Move, Release, Cancel, PressKey, ReleaseKey, Type, CloseKeyboard, TurnWheel };
    struct Event {
        Kind kind;
        int pointer = 0;
        Vector2 position = {};
        Key key = {};
        std::string text = {};
        float notches = 0;
    };
    void Feed(Event event) { waiting.push_back(std::move(event)); }
    void Apply();

    static constexpr int PointerCount = 10;
    static constexpr std::size_t KeyCount = static_cast<std::size_t>(Key::Z) + 1;
    struct Pointer {
        bool down = false;
        bool wentDown = false;
        bool wentUp = false;
        Vector2 position;

      private:
        friend class PointerDispatch;
        PointerEvent event;
        Ref<Script> pressed;               // was told of the press, and will be told of the release
        Ref<Script> clicked;               // will get the click, unless the press becomes a drag
        std::vector<Ref<Script>> dragged;  // will be told if the press becomes a drag
        bool dragging = false;
        bool hasLeft = false;     // the finger has moved off what it pressed
        bool isHeldBack = false;  // nobody is told of its press, unless it becomes a drag
    };
    const Pointer& At(int pointer) const { return pointers.at(pointer); }
    void ForgetTap() { lastTap = {}; }
    void PassTapOn();
    void Appear(const Node& popup);
    void NoticePopups() {
        newPopups.clear();
        lastTouch = {};
    }

    struct KeyState {
        bool down = false;
        bool wentDown = false;
    };
    const KeyState& At(Key key) const { return keys.at(static_cast<std::size_t>(key)); }
    void Use(Key key) { keys.at(static_cast<std::size_t>(key)).wentDown = false; }
    float Wheel() const { return wheel; }
    int textWishes = 0;  // how many fields want the device's keyboard
    void WriteTo(Ref<Script> newWriter);
    const Ref<Script>& Writer() const { return writer; }

  private:
    struct LastTap {
        double time = -1;
        Vector2 position;
        Ref<Node> layer;
    };
    struct Touch {
        double time = -1;
        Vector2 position;
    };
    struct NewPopup {
        Ref<const Node> node;
        double noticedAt;
    };
    void Press(Pointer& pointer);
    void TellPress(Pointer& pointer);
    bool IsMeantForLastTapped(const PointerEvent& event) const;
    bool IsTooEarlyForPopup(const PointerEvent& event) const;
    bool IsTooEarlyToSpend(const PointerEvent& event, const Touch& former) const;
    void Move(Pointer& pointer);
    void Release(Pointer& pointer, bool mayClick);
    static void Leave(Pointer& pointer);
    static void TellDragged(Pointer& pointer, void (DragHandler::*method)(const PointerEvent&), std::string_view name);

    std::array<Pointer, PointerCount> pointers;
    LastTap lastTap;
    Touch lastTouch;                  // as it began
    std::vector<NewPopup> newPopups;  // that have opened by themselves
    Ref<const Node> askedFor;         // the last popup that the player has opened
    double askedAt = -1;
    bool isTelling = false;  // scripts are being told of touches
    std::array<KeyState, KeyCount> keys;
    float wheel = 0;
    Ref<Script> writer;
    std::vector<Event> waiting;
    std::vector<Event> batch;
};
