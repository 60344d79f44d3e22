/*
 * Tracks one button's press, hold and release: pointer events set the flags, and a late update
 * once a frame ages them.
 */
#include "shell/framework/controls/InputManager.h"

#include <utility>

#include "runtime/scene/Time.h"

void InputManager::Button::OnPointerDown() {
    isPointerUp = false;
    isPointerDown = true;
}

void InputManager::Button::OnPointerUp() {
    pressTime = 0;
    isPointerUp = true;
    isPointerDown = isPointerHold = false;
}

void InputManager::Button::OnLateUpdate() {
    // Stores the current frame and compares the previous one, so a second call in the same frame
    // does not count the press time twice.
    if (std::exchange(lastFrame, Time::Frame()) == Time::Frame()) return;
    if (isPointerDown) {
        isPointerHold = true;
        pressTime += Time::Delta();
    }
    // A release is thus visible only until the next late update.
    isPointerUp = false;
}
