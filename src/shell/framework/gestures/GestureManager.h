#pragma once

#include <array>
#include <vector>

#include "runtime/interface/Text.h"

class Gesture_Base;

// If several are recognized at once, the one with the lower number leads.
enum class GestureType { Null = 0, Pan = 1, Zoom = 2, Rotate = 3, Swipe = 4, Hold = 5, Tap = 6 };

// Tells in each frame which gesture the fingers make. A scene carries the manager and, on the same node or below it,
// one script for each kind of gesture that it needs.
class GestureManager : public Script {
  public:
    static Ptr<GestureManager> Instance();
    // How dense the screen's dots are; 1 for 96 an inch. A distance is divided by it before it is compared with a
    // gesture's threshold, but a swipe's vector is multiplied by it.
    static float DpiFactor();

    GestureType ActiveType() const { return activatedType; }
    float TouchTime() const { return touchTime; }  // for how many seconds some gesture has led without a break
    Vector2 SwipeVector() const { return swipeVector; }
    Vector2 CurrentPosition() const { return currPosition; }
    Vector2 LastPosition() const { return lastPosition; }
    void ReleaseAllTouchs() { releaseAllTouchs = true; }  // as if the first finger had left the screen

    // For the scripts of the gestures.
    void Add(Gesture_Base& gesture);
    int TouchCount() const;
    bool TouchDown(int index) const { return touches.at(index).down; }
    bool TouchHold(int index) const { return touches.at(index).hold; }
    bool TouchReleased(int index) const { return touches.at(index).free; }
    void SetSwipeVector(Vector2 value) { swipeVector = value; }

    void Describe(Fields& field) override;

  protected:
    void Start() override;
    void Update() override;

  private:
    // A press is down for one frame, then hold, and after the release free for one frame.
    struct Touch {
        bool down = false;
        bool hold = false;
        bool free = false;
    };
    void UpdateTouchs();
    std::string DebugLine() const;

    std::vector<Ref<Gesture_Base>> gestureList;
    std::array<Touch, 2> touches;
    GestureType activatedType = GestureType::Null;
    float touchTime = 0;
    Vector2 swipeVector;
    Vector2 currPosition;
    Vector2 lastPosition;
    bool releaseAllTouchs = false;
    Ref<Text> debugText;
};
