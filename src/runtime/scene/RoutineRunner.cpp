/*
 * Runs routines, which are coroutines, across frames. Start adds a routine to the list as a run
 * and takes it to its first wait. await_transform writes a wait into the run, and RunFrame,
 * RunFixedStep or RunEndOfFrame resumes the run later. While one routine awaits another, the run's
 * current frame is the inner one, until Finished hands control back to the outer one. Stopped runs
 * stay listed until the end of a RunFrame.
 */
#include "runtime/scene/RoutineRunner.h"

#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Type.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"
#include "runtime/scene/Time.h"

namespace {

// Frame times do not add up exactly, so a wait may end this much too early instead of a whole frame late.
constexpr double DueRounding = 1e-5;

// By default a wait ends in the next frame at the earliest. The run is returned so that callers
// can change that frame or add a condition.
RoutineRun& WaitFor(RoutineRun* run, RoutineRun::Wait wait, double due = 0) {
    run->wait = wait;
    run->firstFrame = Time::Frame() + 1;
    run->due = due;
    return *run;
}

}  // namespace

RunningRoutine RoutineRunner::Start(Script& owner, Routine routine) {
    if (!owner.IsLiving() || !owner.GetNode().IsActiveInTree()) {
        LogError(fmt::format("A routine of {} was not started: {} is inactive", TypeOf(owner).FullName(),
                             owner.GetNode().Path()));
        return {};
    }
    owner.hasRoutines = true;
    // Taken before the move, which leaves routine.frame null.
    const Routine::Frame first = routine.frame;
    runs.push_back(std::make_unique<RoutineRun>(++lastId, &owner, std::move(routine), first));
    RoutineRun& run = *runs.back();
    first.promise().run = &run;
    const RunningRoutine started(run.id);
    ++depth;
    Resume(run);
    --depth;
    return started;
}

void RoutineRunner::Resume(RoutineRun& run) {
    run.resuming = true;
    run.current.resume();
    run.resuming = false;
    // By now a failure of an inner routine has reached the outermost promise, unless a routine on
    // the way caught it.
    if (const std::exception_ptr failure = run.routine.frame.promise().failure)
        RunGuarded(*run.owner, "A routine", [&failure] { std::rethrow_exception(failure); });
    if (!run.current) run.stopped = true;
    // Ending the outermost frame also destroys the inner ones, because an awaited routine is held
    // in the frame that awaits it.
    if (run.stopped) run.routine.End();
}

void RoutineRunner::Stop(RoutineRun& run) {
    if (run.stopped) return;
    run.stopped = true;
    // A frame that is executing must not be destroyed. When a routine stops itself, Resume does
    // this as soon as control is back there.
    if (!run.resuming) run.routine.End();
}

bool RoutineRunner::IsRunning(std::uint64_t id) const {
    for (const auto& run : runs)
        if (run->id == id) return !run->stopped;
    return false;
}

void RoutineRunner::Stop(std::uint64_t id) {
    for (std::size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->id == id) return Stop(*runs[i]);
}

void RoutineRunner::StopAllOf(Script& owner) {
    if (!owner.hasRoutines) return;
    owner.hasRoutines = false;
    for (std::size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->owner == &owner) Stop(*runs[i]);
}

// Three frames awaited in frame 10 give a firstFrame of 13, and nothing else is asked. For a wait
// in seconds, a time of 1.999995 already meets a due time of 2.
bool RoutineRunner::IsDue(RoutineRun& run) {
    if (Time::Frame() < run.firstFrame) return false;
    switch (run.wait) {
        case RoutineRun::Wait::GameTime:
            return Time::Now() + DueRounding >= run.due;
        case RoutineRun::Wait::RealTime:
            return Time::RealNow() + DueRounding >= run.due;
        case RoutineRun::Wait::Condition:
            return run.condition();
        default:
            return true;
    }
}

void RoutineRunner::RunFrame() {
    ++depth;
    // Routines started during the walk have already run to their first wait in Start, so this walk
    // leaves them out.
    const std::size_t count = runs.size();
    for (std::size_t i = 0; i < count; ++i) {
        RoutineRun& run = *runs[i];
        if (run.stopped || run.resuming || run.wait == RoutineRun::Wait::EndOfFrame ||
            run.wait == RoutineRun::Wait::FixedStep)
            continue;
        bool due = false;
        try {
            due = IsDue(run);
        } catch (...) {
            LogFailure(*run.owner, "The condition of a routine");
            Stop(run);
        }
        // The condition itself may have stopped the run.
        if (due && !run.stopped) Resume(run);
    }
    if (--depth == 0) std::erase_if(runs, [](const auto& run) { return run->stopped; });
}

void RoutineRunner::Run(RoutineRun::Wait wait) {
    ++depth;
    const std::size_t count = runs.size();
    // firstFrame is not asked here, so a routine that begins to wait for the end of the frame
    // during RunFrame goes on in that same frame.
    for (std::size_t i = 0; i < count; ++i)
        if (!runs[i]->stopped && !runs[i]->resuming && runs[i]->wait == wait) Resume(*runs[i]);
    --depth;
}

bool RunningRoutine::IsRunning() const { return Runtime::Get().Parts().routines.IsRunning(id); }
void RunningRoutine::Stop() { Runtime::Get().Parts().routines.Stop(id); }

std::coroutine_handle<> Routine::promise_type::Finished::await_suspend(Frame finished) noexcept {
    const promise_type& promise = finished.promise();
    promise.run->current = promise.outer;
    // A stopped routine goes no further: control returns to Resume, which ends the run. A failure
    // still goes to the outer routine, so that it can be caught there or reported by Resume.
    if (!promise.outer || (promise.run->stopped && !promise.failure)) return std::noop_coroutine();
    return promise.outer;
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(Frame waiting) {
    promise_type& promise = routine.frame.promise();
    promise.outer = waiting;
    promise.run = waiting.promise().run;
    promise.run->current = routine.frame;
    if (promise.run->stopped) return std::noop_coroutine();
    return routine.frame;
}

void Routine::promise_type::Inner::await_resume() {
    if (routine.frame.promise().failure) std::rethrow_exception(routine.frame.promise().failure);
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Frames wait) {
    WaitFor(run, RoutineRun::Wait::Frames).firstFrame = Time::Frame() + wait.count;
    // A count of 0 or less does not suspend, except in a stopped run, which has to get back to
    // Resume to be ended.
    return {wait.count <= 0 && !run->stopped};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(Seconds wait) {
    WaitFor(run, RoutineRun::Wait::GameTime, Time::Now() + wait.value);
    return {};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(RealSeconds wait) {
    WaitFor(run, RoutineRun::Wait::RealTime, Time::RealNow() + wait.value);
    return {};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(NextFrame) {
    WaitFor(run, RoutineRun::Wait::Frames);
    return {};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(EndOfFrame) {
    WaitFor(run, RoutineRun::Wait::EndOfFrame);
    return {};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(NextFixedStep) {
    WaitFor(run, RoutineRun::Wait::FixedStep);
    return {};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(Until wait) {
    WaitFor(run, RoutineRun::Wait::Condition).condition = std::move(wait.condition);
    return {};
}
Routine::promise_type::Pause Routine::promise_type::await_transform(RunningRoutine other) {
    WaitFor(run, RoutineRun::Wait::Condition).condition = [other] { return !other.IsRunning(); };
    return {!other.IsRunning() && !run->stopped};
}
