#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/base/EventManager.h"
#include "foundation/base/SequentialTaskChain.h"
#include "foundation/base/ServiceLocator.h"
#include "kit/As.h"

// Tasks with ids, which run by ascending priority, and those of equal priority in the order in which they were added.
// They stay after a run, until they are removed.
class SequentialSortedTaskChain : public virtual Living {
  public:
    // Replaces a task that is already stored under the id.
    void AddTask(std::shared_ptr<Task> task, int priority, std::string_view id);
    bool HasTask(std::string_view id) const;
    void RemoveTask(std::string_view id);
    void RemoveTask(const Task& task);

    template <class T>
    std::vector<Ptr<T>> FindTasksOfType() const {
        std::vector<Ptr<T>> found;
        for (const SortableTask& entry : sortableTasks)
            if (Ptr<T> task = As<T>(*entry.task)) found.push_back(task);
        return found;
    }

    // Runs the tasks that exist now. One that is removed during the run still has its turn.
    void Execute(Delegate<> onComplete, Delegate<> onAbort);
    void Stop() { sequentialTaskChain.Stop(); }

  private:
    struct SortableTask {
        std::string id;
        std::shared_ptr<Task> task;
        int priority;
    };

    std::vector<SortableTask> sortableTasks;  // by ascending priority
    SequentialTaskChain sequentialTaskChain;
};

// The tasks that run when the main menu opens. The run stops when it closes. Features add their tasks with the
// priorities of MainMenuTasksPriorities.
class MainMenuTaskChainService : public SequentialSortedTaskChain, public virtual Service {};

// Nothing covers the main menu: it is about to be built, or whatever covered it has closed. Listen to this for anything
// that must not happen under an open popup, in a lobby or in a level.
struct MainMenuInFrontEvent : GameEvent {};

// A server's answer may let something begin or end now, or a countdown in the menu is over. If nothing covers the main
// menu, a MainMenuInFrontEvent follows.
struct LiveOpsAnsweredEvent : GameEvent {};
