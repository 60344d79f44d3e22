#include "shell/SplashTask.h"

#include <algorithm>
#include <fmt/format.h>

#include "foundation/base/TimeScheduler.h"
#include "kit/Log.h"

void SplashTask::InternalExecute(Delegate<> completed, Delegate<>) {
    onComplete = std::move(completed);
    if (patience > 0) {
        SplashTaskChain& chain = ServiceLocator::Find<SplashTaskChain>();
        const auto giveUp = [this, &chain] {
            chain.isPlayerKeptWaiting = true;
            GoOnWithout("no answer");
        };
        ServiceLocator::Find<TimeScheduler>().Schedule(chain.isPlayerKeptWaiting ? std::min(patience, 1.f) : patience,
                                                       {*this, giveUp});
    }
    try {
        task->Execute({*this, &SplashTask::Complete}, {*this, [this] { GoOnWithout("it gave up"); }});
    } catch (const std::exception& reason) {
        GoOnWithout(reason.what());
    }
}

void SplashTask::Complete() {
    ServiceLocator::Find<TimeScheduler>().UnSchedule(*this);
    std::exchange(onComplete, {})();
}

void SplashTask::GoOnWithout(std::string_view reason) {
    if (!onComplete) return;
    LogError(fmt::format("The game starts without the {}: {}", name, reason));
    Complete();
}
