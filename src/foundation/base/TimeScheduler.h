#pragma once

#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Delegate.h"

// Calls back once, after some seconds of game time; with a delay of 0 still not before the next frame. A callback whose
// owner is gone by then is dropped. If one fails, that is logged and the others still follow.
class TimeScheduler : public virtual Service {
  public:
    ~TimeScheduler() override;

    // The same callback may wait several times.
    void Schedule(float delay, Delegate<> callback);

    // Cancels all waiting calls of the same owner and method, or all of the owner.
    void UnSchedule(const Delegate<>& callback);
    void UnSchedule(const Living& owner);

    void AdvanceTime(float seconds);
    double Now() const { return now; }  // seconds of game time

  private:
    struct Call {
        double due;
        Delegate<> callback;
    };
    template <class Condition>
    void Drop(Condition condition);

    std::vector<Call> calls;
    double now = 0;
    bool isAdvancing = false;
};
