#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "foundation/base/Task.h"

// Runs tasks one after another. Each starts when the one before it reports that it is complete; an abort ends the run.
// A task's report counts only once, and only while it is that task's turn. Tasks added during a run are run, too.
class SequentialTaskChain : public virtual Living {
  public:
    void AddTask(std::shared_ptr<Task> task) { tasks.push_back(std::move(task)); }
    void ClearTasks() { tasks.clear(); }

    // Starts with the first task. If an earlier run is still under way, it ends without calling its callbacks.
    void Execute(Delegate<> onComplete, Delegate<> onAbort);
    // Ends the run without calling either callback.
    void Stop();

    // The share of the tasks that are done plus the running task's own progress, at most 1.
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
