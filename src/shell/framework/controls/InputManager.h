#pragma once

#include <cstdint>

// The state of the on-screen controls, for games in which the player steers something. All controls of a kind write
// into the same record.
namespace InputManager {

struct Button {
    float pressTime = 0;         // seconds since it was pressed
    bool isPointerDown = false;  // until it is released
    bool isPointerHold = false;  // from the end of its first frame on
    bool isPointerUp = false;    // until the end of the frame

    void OnPointerDown();
    void OnPointerUp();
    void OnLateUpdate();  // counts once a frame, however many controls call it

  private:
    std::int64_t lastFrame = -1;
};
struct Joystick : Button {  // each from -1 to 1
    float verticalValue = 0;
    float horizontalValue = 0;
};
struct SteeringWheel : Button {  // degrees, clockwise
    float relativeAngle = 0;     // since the last event
    float totalAngle = 0;        // since the press
};

inline SteeringWheel Steering;
inline Joystick JoystickLeft, JoystickRight;
inline Button Jump, Fire, Accelerate, Boost, Break;

}  // namespace InputManager
