/*
 * Runs one wait at a time and then fires an authored reaction. A template can let the wait begin
 * by itself with autoStart, or call StartTimer and StopTimer by name.
 */
#include "foundation/platform/DelayHandler.h"

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<DelayHandler, Base> named("Tumblecrest.Runeweave.Utility.DelayHandler");

void DelayHandler::Start() {
    if (autoStart) StartTimer();
}

void DelayHandler::StartTimer() {
    // Without this, a second start would leave the earlier wait running and timeoutEvent would
    // fire twice.
    StopRoutines();
    StartRoutine(Wait());
}

void DelayHandler::StopTimer() { StopRoutines(); }

Routine DelayHandler::Wait() {
    co_await Seconds(duration);
    timeoutEvent();
}

void DelayHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("id", id, {.formerly = {"name"}});
    field("duration", duration);
    field("autoStart", autoStart);
    field("timeoutEvent", timeoutEvent);
    field.Call("StartTimer", &DelayHandler::StartTimer);
    field.Call("StopTimer", &DelayHandler::StopTimer);
}
