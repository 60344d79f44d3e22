#pragma once

#include "foundation/base/EventManager.h"
#include "kit/DateTime.h"

namespace ChickenClicker {

struct ChickenClickerEnergyEndedEvent : GameEvent {
    ChickenClickerEnergyEndedEvent(TimeSpan refillTime, TimeSpan displayRefillTime)
        : refillTime(refillTime), displayRefillTime(displayRefillTime) {}

    const TimeSpan refillTime;
    const TimeSpan displayRefillTime;  // a new day may bring the energy earlier
};
struct ChickenClickerRefillEvent : GameEvent {};

}  // namespace ChickenClicker
