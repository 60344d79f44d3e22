#include "foundation/base/TimeScheduler.h"

#include <exception>
#include <fmt/format.h>
#include <utility>

#include "kit/Log.h"

namespace {

// Removes the calls that were made or cancelled, and those whose owner is gone. Their callbacks are destroyed once the
// list is in order again, as destroying one may schedule another call: a Completion does.
void RemoveFinished(auto& calls) {
    std::vector<Delegate<>> removed;
    for (auto& call : calls)
        if (!call.callback) removed.push_back(std::move(call.callback));
    std::erase_if(calls, [](const auto& call) { return !call.callback; });
}

}  // namespace

TimeScheduler::~TimeScheduler() {
    // Destroying a callback may schedule another call, which needs the list. So the callbacks are destroyed before it.
    const std::vector<Call> waiting = std::exchange(calls, {});
}

void TimeScheduler::Schedule(float delay, Delegate<> callback) { calls.push_back({now + delay, std::move(callback)}); }

template <class Condition>
void TimeScheduler::Drop(Condition condition) {
    // While AdvanceTime goes through the calls, they are only emptied here. It removes them at its end.
    std::vector<Delegate<>> dropped;
    for (Call& call : calls)
        if (condition(call.callback)) dropped.push_back(std::exchange(call.callback, nullptr));
    if (!isAdvancing) RemoveFinished(calls);
}

void TimeScheduler::UnSchedule(const Delegate<>& callback) {
    Drop([&](const Delegate<>& waiting) { return waiting == callback; });
}

void TimeScheduler::UnSchedule(const Living& owner) {
    Drop([&](const Delegate<>& waiting) { return waiting.IsOwnedBy(owner); });
}

void TimeScheduler::AdvanceTime(float seconds) {
    now += seconds;
    isAdvancing = true;
    const std::size_t count = calls.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (calls[i].due > now) continue;
        const Delegate<> callback = std::exchange(calls[i].callback, nullptr);
        try {
            callback();
        } catch (const std::exception& failure) {
            LogError(fmt::format("Exception in a scheduled call:\n{}", failure.what()));
        }
    }
    isAdvancing = false;
    RemoveFinished(calls);
}
