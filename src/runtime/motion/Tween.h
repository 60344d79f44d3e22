#pragma once

#include <cstdint>
#include <span>

#include "kit/Delegate.h"
#include "runtime/motion/BezierPath.h"
#include "runtime/motion/Ease.h"
#include "runtime/scene/Routine.h"

class CanvasGroup;
class Curve;
class Graphic;
class Image;
class Node;
class Script;
class SoundSource;
struct TweenState;

struct UnitsPerSecond {
    explicit UnitsPerSecond(float value) : value(value) {}
    float value;
};
// How long a movement takes: a number of seconds, or as long as it needs at a given speed.
struct TweenTime {
    TweenTime(float seconds) : seconds(seconds) {}
    TweenTime(UnitsPerSecond speed) : speed(speed.value) {}
    float seconds = 0;
    float speed = 0;
};

enum class Space { Local, World, Anchored };  // which of a node's positions is meant
enum class Loop { Restart, BackAndForth };
enum class Ending { Silent, Completing };

// A movement, or anything else that changes over time. This is its handle, to set it up, watch it and stop it:
//
//     MoveTo(coin, {0, 200}, 0.5f).SetEase(Ease::OutBack).OnComplete({*this, &Popup_Gift::OnCoinArrived});
//
// It begins with the value that it finds when its delay is over. The completion call belongs to whoever waits for the
// end, not to what moves. It comes exactly once, and never inside the call that starts the movement. If what moves is
// destroyed, it comes in the next frame. Once the movement is over, its handle does nothing.
class Tween {
  public:
    Tween() = default;

    Tween& SetDelay(float seconds);
    Tween& SetEase(Ease ease, float overshoot = UsualOvershoot);  // OutQuad by default
    Tween& SetEase(const Curve& curve);                           // the way done, over a time from 0 to 1
    Tween& SetLoops(int count, Loop loop = Loop::Restart);        // -1: for ever
    Tween& SetRelative();               // the given value is added to the one found at the beginning
    Tween& SetSnapping();               // to whole units
    Tween& SetRealTime();               // ignores the game's speed, and goes on while the game stands still
    Tween& SetNose(float degrees = 0);  // along a path: turns the node so that this side of it points ahead
    Tween& OnUpdate(Delegate<> told);   // after each change
    Tween& OnComplete(Delegate<> told);

    bool IsRunning() const;  // also while it waits for its delay
    float Time() const;      // seconds since the beginning of this loop, without the delay
    void SetPaused(bool value);
    void Restart();
    // Silent: everything stays as it is, and the completion call never comes. Completing: goes to the end and makes the
    // call now.
    void Stop(Ending ending = Ending::Silent);
    // For routines: co_await MoveTo(…).Ended();
    Until Ended() const;

  protected:
    friend class Sequence;
    friend class Tweens;
    explicit Tween(std::uint64_t id) : id(id) {}
    TweenState* State() const;
    std::uint64_t id = 0;
};

// Position
Tween MoveTo(Node& node, Vector3 place, TweenTime time, Space space = Space::Local);
Tween MoveAlong(Node& node, std::span<const BezierStep> path, TweenTime time, Space space = Space::World);
Tween JumpTo(Node& node, Vector3 place, float height, TweenTime time, int jumps = 1, Space space = Space::Local);
Tween PunchPosition(Node& node, Vector3 by, float seconds, float vibrations = 10, float elasticity = 1);
Tween ShakePosition(Node& node, Vector3 strength, float seconds, float vibrations = 10);

// Rotation, in degrees
Tween RotateTo(Node& node, float angle, TweenTime time);  // the short way round
Tween RotateTo(Node& node, Vector3 degrees, TweenTime time);
Tween RotateBy(Node& node, float angle, TweenTime time);  // the whole angle, even if it is several turns
Tween PunchAngle(Node& node, float by, float seconds, float vibrations = 10, float elasticity = 1);
Tween ShakeAngle(Node& node, float strength, float seconds, float vibrations = 10);

// Size
Tween ScaleTo(Node& node, Vector3 scale, TweenTime time);
Tween ScaleTo(Node& node, float scale, TweenTime time);
Tween PunchScale(Node& node, Vector3 by, float seconds, float vibrations = 10, float elasticity = 1);
Tween PunchScale(Node& node, float by, float seconds, float vibrations = 10, float elasticity = 1);
Tween ShakeScale(Node& node, float strength, float seconds, float vibrations = 10);
Tween ResizeTo(Node& node, Vector2 size, TweenTime time);

// Looks and sounds
Tween FadeTo(Graphic& graphic, float alpha, TweenTime time);
Tween FadeTo(CanvasGroup& group, float alpha, TweenTime time);
Tween ColorTo(Graphic& graphic, Color color, TweenTime time);
Tween FillTo(Image& image, float amount, TweenTime time);
Tween FadeVolume(SoundSource& source, float volume, TweenTime time);

// For any other number: `changed` is called with it in each frame. If its owner is gone, the movement ends.
Tween CountTo(float from, float to, TweenTime time, Delegate<float> changed);

// Several movements as one:
//
//     Sequence()
//         .Then(ScaleTo(box, 1, 0.3f).SetEase(Ease::OutBack))
//         .Together(FadeTo(light, 1, 0.3f))
//         .Wait(0.5f)
//         .Call({*this, &Popup_Gift::OpenBox})
//         .OnComplete({*this, &Popup_Gift::ShowCoins});
//
// Its parts no longer run by themselves, but they keep their delays, loops and completion calls. Only the part that
// ends last may loop for ever.
class Sequence : public Tween {
  public:
    Sequence();
    Sequence& Then(Tween next);                 // starts when everything so far has ended
    Sequence& Together(Tween other);            // starts together with the one added last
    Sequence& Insert(float time, Tween other);  // starts `time` seconds after the beginning
    Sequence& Wait(float seconds);
    Sequence& Call(Delegate<> told);
};

// For the movements of a node and all its scripts, or of one script alone.
bool IsMoving(const Node& node);
void StopMotion(const Node& node, Ending ending = Ending::Silent);
void StopMotion(const Script& script, Ending ending = Ending::Silent);
