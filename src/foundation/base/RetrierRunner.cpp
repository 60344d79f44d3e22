#include "foundation/base/RetrierRunner.h"

#include <algorithm>

#include "foundation/base/Guid.h"
#include "foundation/base/RetrierManager.h"
#include "foundation/base/TimeScheduler.h"

RetrierRunner::RetrierRunner(RetrierManager& retrier) : retrier(retrier), id(NewGuid()) {}

RetrierRunner::~RetrierRunner() = default;

void RetrierRunner::HandleFailure(std::unique_ptr<FailureHandler> handler) {
    failureHandler = std::move(handler);
    failureHandler->runner = *this;
}

void RetrierRunner::Run() {
    if (hasEnded) return;
    const auto kept = shared_from_this();
    Send({*this, [this, thisAttempt = ++attempt] { OnFailure(thisAttempt); }});
    onRun.Raise();
}

void RetrierRunner::Cancel() {
    if (std::exchange(hasEnded, true)) return;
    const auto kept = shared_from_this();
    retrier.Remove(*this);
    onCancel.Raise();
}

void RetrierRunner::Save() {
    isSaved = true;
    retrier.Save();
}

bool RetrierRunner::Succeed() {
    if (std::exchange(hasEnded, true)) return false;
    retrier.Remove(*this);
    return true;
}

void RetrierRunner::OnFailure(int ofAttempt) {
    if (hasEnded || ofAttempt != attempt) return;
    ++attempt;  // whatever else this attempt reports is ignored
    const auto kept = shared_from_this();
    if (failureHandler)
        failureHandler->OnFailure();
    else
        Cancel();
}

void DelayedFailureHandler::OnFailure() {
    static constexpr float delays[] = {1, 2, 4, 8, 16, 32};  // the last one is repeated
    if (counter >= maxRetries) {
        Cancel();
        return;
    }
    const float delay = delays[std::min<std::size_t>(counter, std::size(delays) - 1)];
    ServiceLocator::Find<TimeScheduler>().Schedule(delay, {*this, &DelayedFailureHandler::OnDelayOver});
}

void DelayedFailureHandler::OnDelayOver() {
    ++counter;
    Retry();
}
