#pragma once

#include <limits>

#include "shell/framework/gestures/GestureManager.h"

// One kind of gesture. The manager asks all of them in each frame.
class Gesture_Base : public Script {
  public:
    virtual GestureType Type() const = 0;
    // True when the fingers make this gesture now; it also sets isActivated once it is far enough to have a value.
    virtual bool Recognize() = 0;
    // While it is activated, with the gesture that leads: often another one, and then this one ends.
    virtual void DoUpdate(const Gesture_Base& leading) {}

    bool isActivated = false;

  protected:
    void OnCreated() override;

    GestureManager& Manager() const { return *manager; }
    Vector2 TouchPosition() const { return manager->CurrentPosition(); }
    // Since the given place, alike on every device.
    float MovedFrom(Vector2 place) const;

    static constexpr Vector2 Nowhere{std::numeric_limits<float>::infinity(), std::numeric_limits<float>::infinity()};

  private:
    Ref<GestureManager> manager;
};

class Gesture_Hold : public Gesture_Base {
  public:
    GestureType Type() const override { return GestureType::Hold; }
    bool Recognize() override;
    void DoUpdate(const Gesture_Base& leading) override;
    void Describe(Fields& field) override;

  private:
    void Cancel();

    float startThreshold = 2;    // seconds until it is one
    float cancelThreshold = 20;  // moving that far breaks it
    bool continuesHold = true;   // and a new one begins there
    float holdTime = 0;
    Vector2 firstPoint = Nowhere;
};

class Gesture_Swipe : public Gesture_Base {
  public:
    GestureType Type() const override { return GestureType::Swipe; }
    bool Recognize() override;
    void DoUpdate(const Gesture_Base& leading) override;
    void Describe(Fields& field) override;

  private:
    void CancelSwipe();

    float startThreshold = 20;
    bool relative = false;  // the swipe vector tells the way since the last frame, not since the start
    bool started = false;
    bool firstTouch = false;
    Vector2 firstPos = Nowhere;
};

class Gesture_Tap : public Gesture_Base {
  public:
    GestureType Type() const override { return GestureType::Tap; }
    bool Recognize() override;
    void DoUpdate(const Gesture_Base& leading) override;
    void Describe(Fields& field) override;

  private:
    void CancelTap();

    float cancelTime = 20;  // seconds after which a press is none
    float cancelThreshold = 20;
    bool firstTouch = false;
    float touchTime = 0;  // left for a tap
    Vector2 firstPos = Nowhere;
};
