#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "foundation/base/Task.h"

// Runs tasks one after another: each starts when the one before reports that it is complete, and an abort ends the
// run. A report counts once, for its own step of its own run. Tasks added during a run are run too.
class SequentialTaskChain : public virtual Living {
  public:
    void AddTask(std::shared_ptr<Task> task) { tasks.push_back(std::move(task)); }
    void ClearTasks() { tasks.clear(); }

    // From the first task, also when an earlier run is still under way; nothing is heard of that one any more.
    void Execute(Delegate<> onComplete, Delegate<> onAbort);
    // Nothing is heard of the run any more.
    void Stop();

    // The share of the tasks that are done, and the running task's own progress on top, together at most 1.
    float Progress() const;
    bool IsCompleted() const { return currentExecutingTaskIndex >= std::ssize(tasks); }

  private:
    void ExecuteNext();
    void OnTaskCompleted(std::uint64_t reportedStep);
    void OnTaskAborted(std::uint64_t reportedStep);

    std::vector<std::shared_ptr<Task>> tasks;
    std::ptrdiff_t currentExecutingTaskIndex = -1;
    std::uint64_t step = 0;  // never the same twice, over all runs
    Delegate<> onComplete;
    Delegate<> onAbort;
};
