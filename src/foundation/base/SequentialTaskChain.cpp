#include "foundation/base/SequentialTaskChain.h"

#include <algorithm>

void SequentialTaskChain::Execute(Delegate<> completed, Delegate<> aborted) {
    onComplete = std::move(completed);
    onAbort = std::move(aborted);
    currentExecutingTaskIndex = -1;
    ExecuteNext();
}

void SequentialTaskChain::ExecuteNext() {
    ++currentExecutingTaskIndex;
    const std::uint64_t thisStep = ++step;
    if (IsCompleted()) {
        onComplete();
        return;
    }
    // The task stays until its call returns, even if it clears this chain.
    const std::shared_ptr<Task> task = tasks[currentExecutingTaskIndex];
    task->Execute({*this, [this, thisStep] { OnTaskCompleted(thisStep); }},
                  {*this, [this, thisStep] { OnTaskAborted(thisStep); }});
}

void SequentialTaskChain::OnTaskCompleted(std::uint64_t reportedStep) {
    if (reportedStep == step) ExecuteNext();
}

void SequentialTaskChain::OnTaskAborted(std::uint64_t reportedStep) {
    if (reportedStep != step) return;
    Stop();
    onAbort();
}

void SequentialTaskChain::Stop() {
    ++step;
    currentExecutingTaskIndex = std::ssize(tasks);
}

float SequentialTaskChain::Progress() const {
    if (tasks.empty()) return IsCompleted() ? 1 : 0;
    const float completed = std::clamp(float(currentExecutingTaskIndex) / float(tasks.size()), 0.f, 1.f);
    const bool isRunning = currentExecutingTaskIndex >= 0 && !IsCompleted();
    const float running = isRunning ? tasks[currentExecutingTaskIndex]->Progress() : 0;
    return std::clamp(completed + running, 0.f, 1.f);
}
