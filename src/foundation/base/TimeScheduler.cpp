#include "foundation/base/TimeScheduler.h"

#include <exception>
#include <fmt/format.h>
#include <utility>

#include "kit/Log.h"

void TimeScheduler::Schedule(float delay, Delegate<> callback) { calls.push_back({now + delay, std::move(callback)}); }

template <class Condition>
void TimeScheduler::Drop(Condition condition) {
    // While the calls are walked they only fall silent; the walk takes them out at its end.
    for (Call& call : calls)
        if (condition(call.callback)) call.callback = nullptr;
    if (!isAdvancing) std::erase_if(calls, [](const Call& call) { return !call.callback; });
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
    std::erase_if(calls, [](const Call& call) { return !call.callback; });
}
