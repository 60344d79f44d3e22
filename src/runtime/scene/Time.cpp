#include "runtime/scene/Time.h"

#include <algorithm>

void Time::SetScale(float value) { scale = std::clamp(value, 0.f, 8.f); }

void Time::Restart() {
    delta = realDelta = 0;
    now = realNow = 0;
    frame = 0;
    scale = 1;
}

void Time::Advance(float seconds) {
    ++frame;
    realDelta = seconds;
    delta = seconds * scale;
    realNow += realDelta;
    now += delta;
}
