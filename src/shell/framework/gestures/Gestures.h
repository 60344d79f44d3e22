#pragma once

#include <limits>

#include "shell/framework/gestures/GestureManager.h"

// One kind of gesture. The manager asks all of them in each frame.
class Gesture_Base : public Script {
  public:
    virtual GestureType Type() const = 0;
    // True when the fingers make this gesture now. It also sets isActivated once the gesture has gone far enough to
    // have a value.
    virtual bool Recognize() = 0;
    // Called in each frame while the gesture is activated. If another gesture leads, this one usually ends.
    virtual void DoUpdate(const Gesture_Base& leading) {}

    bool isActivated = false;

  protected:
    void OnCreated() override;

    GestureManager& Manager() const { return *manager; }
    Vector2 TouchPosition() const { return manager->CurrentPosition(); }
    // The distance from the given place, which feels the same on every device.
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

    float startThreshold = 2;    // seconds until a touch counts as a hold
    float cancelThreshold = 20;  // moving this far ends it
    bool continuesHold = true;   // and a new one begins at that place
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
    bool relative = false;  // the swipe vector starts at the last frame's place, not at the first one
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

    float cancelTime = 20;  // seconds after which a press is no longer a tap
    float cancelThreshold = 20;
    bool firstTouch = false;
    float touchTime = 0;  // seconds left in which it can be a tap
    Vector2 firstPos = Nowhere;
};
