#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <utility>

class RoutineRunner;
struct RoutineRun;

// What a routine can wait for, besides another routine.
struct Frames {
    explicit Frames(int count) : count(count) {}
    int count;
};
struct Seconds {  // of game time; 0 waits for the next frame
    explicit Seconds(float value) : value(value) {}
    float value;
};
struct RealSeconds {
    explicit RealSeconds(float value) : value(value) {}
    float value;
};
struct NextFrame {};
struct EndOfFrame {};  // after drawing
struct NextFixedStep {};
struct Until {  // checked once a frame, beginning with the next one
    explicit Until(std::function<bool()> condition) : condition(std::move(condition)) {}
    std::function<bool()> condition;
};

// A started routine, to stop it or to wait for it. Stopping it does not stop other routines that it started.
class RunningRoutine {
  public:
    RunningRoutine() = default;
    bool IsRunning() const;
    void Stop();

  private:
    friend class RoutineRunner;
    explicit RunningRoutine(std::uint64_t id) : id(id) {}
    std::uint64_t id = 0;
};

// A sequence of steps that takes time, written as one function and started by a script:
//
//     Routine Popup_Gift::Open(float delay) {
//         co_await Seconds(delay);
//         lid->SetActive(false);
//         co_await Shake(3);  // another routine, as part of this one
//         Close();
//     }
//     StartRoutine(Open(0.5f));
//
// Take all arguments by value, and never make a routine of a lambda with captures: references and captures are gone
// after the first wait. A routine that destroys its own script runs on to its next wait and stops there.
class [[nodiscard]] Routine {
  public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() { End(); }

  private:
    friend class RoutineRunner;
    explicit Routine(Frame frame) : frame(frame) {}
    void End() {
        if (frame) std::exchange(frame, nullptr).destroy();
    }
    Frame frame;
};

struct Routine::promise_type {
    Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    struct Finished {
        bool await_ready() noexcept { return false; }
        std::coroutine_handle<> await_suspend(Frame finished) noexcept;
        void await_resume() noexcept {}
    };
    Finished final_suspend() noexcept { return {}; }

    struct Pause {
        bool isOver = false;
        bool await_ready() const { return isOver; }
        void await_suspend(Frame) const {}
        void await_resume() const {}
    };

    Pause await_transform(Frames wait);
    Pause await_transform(Seconds wait);
    Pause await_transform(RealSeconds wait);
    Pause await_transform(NextFrame wait);
    Pause await_transform(EndOfFrame wait);
    Pause await_transform(NextFixedStep wait);
    Pause await_transform(Until wait);
    Pause await_transform(RunningRoutine other);

    struct Inner {
        Routine routine;
        bool await_ready() { return false; }
        std::coroutine_handle<> await_suspend(Frame waiting);
        void await_resume();
    };
    Inner await_transform(Routine routine) { return {std::move(routine)}; }

    RoutineRun* run = nullptr;
    Frame outer;  // the routine that awaits this one
    std::exception_ptr failure;
};
